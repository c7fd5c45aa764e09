using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows all cards of a draw. The player can draw again or, in a gacha that allows redrawing, must first decide whether to keep these cards.
/// </summary>
public sealed class GachaResultView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    [FromScene] private Template acceptCardObject = null!;
    [FromScene] private SceneObject acceptCardGroup = null!;
    [FromScene] private GachaCounter counter = null!;

    /// <summary>Message that some of the cards are in the present box, because the player's card list is full.</summary>
    [FromScene] private SceneObject sendPresentBoxMessage = null!;

    /// <summary>The buttons to keep the cards and to draw others instead. Shown only in a gacha that allows redrawing.</summary>
    [FromScene] private SceneObject[] redrawButtons = [];

    /// <summary>Scale of the card if only one was drawn.</summary>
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

    /// <summary>
    /// Plays the cards' entry animation, then shows the items that came with them. Touches are locked in between, so that the player can't leave
    /// before seeing the items.
    /// </summary>
    private IEnumerator Land()
    {
        var goods = context.GachaPlayCountStruct?.Present.PresentGoodsList.ListData ?? [];
        using (goods.Count > 0 ? InputService.Instance.ScopeLock() : null) yield return GachaAcceptCardObject.Land(acceptCardList);
        // Until now, touches passed through the cards without effect. Otherwise a player who has skipped the draw animation by tapping would open a
        // card's details by accident.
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

    /// <summary>
    /// Asks the server to give the player the shown cards, then leaves the screen. If the server refuses, an error is shown and this step ends.
    /// </summary>
    private IEnumerator Decide()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return APIHelper.SendOrShowRefusalAsync("gacha/decide", new GachaPlayStruct(playStruct.GachaId, playStruct.PlayCount, playStruct.No));
        ReturnToSelect();
    }

    private void OnRedrawGacha() => Ask("Gacha043", () => counter.OpenGachaView(context.GachaPlayCountStruct!));

    private void OnClickPrevGachaSelect()
    {
        if (playStruct.Redrawable) Ask("Gacha044", ReturnToSelect);
        else ReturnToSelect();
    }

    private void ReturnToSelect() => ViewService.Instance.ChangeView(new GachaSelectView.Context());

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

        /// <summary>Number of cards the player had before the draw.</summary>
        public int BeforeCardListCount;

        /// <summary>Sample data for opening the view by its name: ten of the player's own cards, as if they had just been drawn.</summary>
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
