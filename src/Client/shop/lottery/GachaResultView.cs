using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>All cards that were drawn together. The next ones are a tap away, or the player decides first whether he keeps these.</summary>
public sealed class GachaResultView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    [FromScene] private Template acceptCardObject = null!;
    [FromScene] private SceneObject acceptCardGroup = null!;
    [FromScene] private GachaCounter counter = null!;

    /// <summary>Some of the cards wait in the present box.</summary>
    [FromScene] private SceneObject sendPresentBoxMessage = null!;

    /// <summary>To keep the cards, or to draw others.</summary>
    [FromScene] private SceneObject[] redrawButtons = [];

    /// <summary>One card alone is seen from closer by.</summary>
    private const float SingleScale = 1.8f;

    private readonly List<GachaAcceptCardObject> acceptCardList = [];
    private Context context = new();
    private GachaPlayStruct playStruct = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        playStruct = context.GachaPlayStruct!;
        GlobalMenuService.Instance.Header?.CloseHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        sendPresentBoxMessage.Active = context.BeforeCardListCount + playStruct.CardList.Count > ConstList.CARD_LIST_MAX_QUANTITY;
        yield return counter.Show(playStruct.Gacha, "userItemList/getUserItemList");
        if (playStruct.Redrawable)
            foreach (var button in redrawButtons) button.Active = true;
        else counter.CreateGachaButton();
        CreateAcceptCardObject();
        yield return Wait.Until(() => acceptCardList.TrueForAll(static card => card.IsInitialized));
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        StartStep(Land());
        yield break;
    }

    /// <summary>The cards in one sweep, then what has come with them: nobody goes on before he knows of it.</summary>
    private IEnumerator Land()
    {
        var goods = context.GachaPlayCountStruct?.Present.PresentGoodsList.ListData ?? [];
        using (goods.Count > 0 ? InputService.Instance.ScopeLock() : null) yield return GachaAcceptCardObject.Land(acceptCardList);
        // Who has tapped his way through the show wants to see them all first.
        acceptCardGroup.Get<CanvasGroup>()!.BlocksTouches = true;
        if (goods.Count > 0) yield return ItemAcceptPopupView.Open(goods);
    }

    private void CreateAcceptCardObject()
    {
        List<UserCardBaseStruct> userCardList = [.. playStruct.CardList.ListData.Select(static card => card.Card.ToUserCard())];
        acceptCardGroup.Transform.Scale = new(userCardList.Count == 1 ? SingleScale : 1);
        for (var i = 0; i < userCardList.Count; i++)
        {
            var cell = acceptCardObject.Create<GachaAcceptCardObject>(acceptCardGroup);
            StartStep(cell.SetAcceptCard(playStruct.CardList.ListData[i], userCardList[i], userCardList));
            acceptCardList.Add(cell);
        }
    }

    private void OnDecideGacha() => Ask("Gacha042", () => ViewService.Instance.StartStep(Decide()), context.GachaPlayCountStruct!.Quantity);

    /// <summary>Goes on when the screen has gone. When the server refuses, its answer stays to be read.</summary>
    private IEnumerator Decide()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return APIHelper.SendAgreedAsync("gacha/decide", new GachaPlayStruct(playStruct.GachaId, playStruct.PlayCount, playStruct.No));
        ReturnToSelect();
    }

    private void OnRedrawGacha() => Ask("Gacha043", () => counter.OpenGachaView(context.GachaPlayCountStruct!));

    private void OnClickPrevGachaSelect()
    {
        if (playStruct.Redrawable) Ask("Gacha044", ReturnToSelect);
        else ReturnToSelect();
    }

    /// <summary>To the lottery that he has drawn from, or the first one when that was only there once.</summary>
    private void ReturnToSelect() => ViewService.Instance.ChangeView(new GachaSelectView.Context { GachaId = playStruct.GachaId });

    private static void Ask(string textId, Action onYes, params object?[] parameters) =>
        ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
        {
            TitleTextId = "Popup012",
            BodyTextId = textId,
            BodyTextParameters = parameters,
            isDisplayBackground = true,
            OnYes = onYes,
        });

    public sealed class Context : TivaneViewContext
    {
        public GachaPlayStruct? GachaPlayStruct;
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;

        /// <summary>How many cards the player had before.</summary>
        public int BeforeCardListCount;

        /// <summary>Ten of his own cards, as if they had just come.</summary>
        public override IEnumerator FillSample()
        {
            if (GachaPlayStruct is not null) yield break;
            GachaPlayStruct = new();
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list =>
                GachaPlayStruct.CardList.ListData = [.. list.ListData.Take(10)
                    .Select(static (card, place) => new GachaCardStruct { Card = new(card), IsNew = place % 3 == 0 })]);
            yield return APIService.Instance.SendAsync("gacha/lineup", new GachaTopStruct(),
                top => GachaPlayStruct.Gacha = top.GachaList.ListData.Find(static gacha => gacha.UseType == GachaUseType.Stone) ?? new());
        }
    }
}
