using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What the player has received: every road on which he gets something ends here. The things land one after the other.</summary>
public sealed class ItemAcceptPopupView : FramedPopupView, IViewDidAddHandler
{
    /// <summary>Up to this number they lie in the room for few.</summary>
    private readonly int minItemCount = 2;

    [FromScene] private SceneObject acceptItemArea = null!, acceptItemsArea = null!, itemsGroup = null!;
    [FromScene] private Template itemObjet = null!;
    [FromScene] private StandardText bodyText = null!;

    /// <summary>What one of the things is for: the first, or the one that the player has tapped.</summary>
    [FromScene] private StandardText useText = null!;
    [FromScene] private SceneObject useArea = null!;
    private Context context = new();
    private bool isMoreItem;

    /// <summary>Shows goods with their pictures. Touches wait until it is open; the step ends then.</summary>
    /// <param name="goods">What the player has received.</param>
    /// <param name="context">Words and what follows; the goods come after what it lists already.</param>
    public static IEnumerator Open(IEnumerable<PresentGoodsStruct> goods, Context? context = null)
    {
        context ??= new();
        using var input = InputService.Instance.ScopeLock();
        yield return AcceptItem.Load(goods, context.AcceptItemList);
        yield return PassingView.Open(context, () =>
        {
            context.OnClose?.Invoke();
            context.OnRemoved?.Invoke();
        });
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        isMoreItem = context.AcceptItemList.Count > minItemCount;
        acceptItemArea.Active = !isMoreItem;
        acceptItemsArea.Active = isMoreItem;
        var parent = isMoreItem ? itemsGroup : acceptItemArea;
        List<ItemAcceptObject> cells = [.. context.AcceptItemList.Select(item => itemObjet.Create<ItemAcceptObject>(parent, cell => cell.SetItem(item)))];
        if (!string.IsNullOrEmpty(context.TitleTextId)) Popup.TitleText.SetTextId(context.TitleTextId, context.TitleTextParameters);
        if (!string.IsNullOrEmpty(context.BodyTextId)) bodyText.SetTextId(context.BodyTextId, context.BodyTextParameters);
        for (var i = 0; i < cells.Count; i++)
        {
            var (cell, item) = (cells[i], context.AcceptItemList[i]);
            cell.OnChoose += () => Choose(cell, item);
        }
        if (cells.Count > 0) Choose(cells[0], context.AcceptItemList[0]);
        StartStep(Land(cells));
        yield break;

        void Choose(ItemAcceptObject chosen, AcceptItem item)
        {
            foreach (var cell in cells) cell.IsChosen = cell == chosen && cells.Count > 1;
            useArea.Active = item.Description.Length > 0;
            useText.SetTextId(item.Description);
        }
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
        context.OnRemoved?.Invoke();
    }

    protected override void OnClose() => Close(context.OnClose);

    private IEnumerator Land(List<ItemAcceptObject> cells)
    {
        yield return AnimationHelper.WaitEndAnimation(Popup.Animator, CommonPopup.OpenStateName);
        yield return ItemAcceptObject.Land(cells);
    }

    public sealed class Context : TivaneViewContext
    {
        public List<AcceptItem> AcceptItemList = [];

        /// <summary>The player has closed the pop-up: it has shut, and is about to go.</summary>
        public Action? OnClose;

        /// <summary>It goes, whoever has closed it.</summary>
        public Action? OnRemoved;

        /// <summary>Without ids, title and words are those of the scene.</summary>
        public string TitleTextId = "";
        public object?[]? TitleTextParameters;
        public string BodyTextId = "";
        public object?[]? BodyTextParameters;

        public override IEnumerator FillSample() => AcceptItem.Load(PresentGoodsList.Sample.ListData, AcceptItemList);
    }
}
