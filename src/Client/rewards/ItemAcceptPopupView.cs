using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the items that the player has just received. Nearly all rewards in the game are shown by this pop-up. The items land one after another.
/// </summary>
public sealed class ItemAcceptPopupView : FramedPopupView, IViewDidAddHandler
{
    /// <summary>
    /// Up to this number of items the pop-up uses the layout for few items (<see cref="acceptItemArea"/>); above it, the scrolling list.
    /// </summary>
    private readonly int minItemCount = 2;

    /// <summary>The area for few items, and the one for more, whose scrolling list is itemsGroup.</summary>
    [FromScene] private SceneObject acceptItemArea = null!, acceptItemsArea = null!, itemsGroup = null!;
    [FromScene] private Template itemObjet = null!;
    [FromScene] private StandardText bodyText = null!;

    /// <summary>Says what the selected item is for. The first item is selected until the player taps another one.</summary>
    [FromScene] private StandardText useText = null!;
    [FromScene] private SceneObject useArea = null!;
    private Context context = new();
    private bool isMoreItem;

    /// <summary>
    /// Loads the pictures of the goods, then opens the pop-up. Input is locked until the pop-up is open; then the returned step ends.
    /// </summary>
    /// <param name="context">Title, text and callbacks of the pop-up. The goods are appended to the items that the context already contains.</param>
    public static IEnumerator Open(IEnumerable<PresentGoodsStruct> goods, Context? context = null)
    {
        context ??= new();
        using var input = InputService.Instance.ScopeLock();
        yield return AcceptItem.Load(goods, context.AcceptItemList);
        // Without the pop-up's scene, which the content server may not have, the caller continues as if the player had closed the pop-up.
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
        ShowWhenOpen(() => StartStep(ItemAcceptObject.Land(cells)));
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

    public sealed class Context : TivaneViewContext
    {
        public List<AcceptItem> AcceptItemList = [];

        /// <summary>Called after the closing animation, only if the player has closed the pop-up.</summary>
        public Action? OnClose;

        /// <summary>Called after the closing animation, whether the player or the code has closed the pop-up.</summary>
        public Action? OnRemoved;

        /// <summary>Text ids of title and body. If they are empty, the texts from the scene file stay.</summary>
        public string TitleTextId = "";
        public object?[]? TitleTextParameters;
        public string BodyTextId = "";
        public object?[]? BodyTextParameters;

        public override IEnumerator FillSample() => AcceptItem.Load(PresentGoodsList.Sample.ListData, AcceptItemList);
    }
}
