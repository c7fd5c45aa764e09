using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player choose the favourite card. Opens on top of <see cref="IdolMenuView"/>, which then shows the new favourite.</summary>
public sealed class IdolMenuFavoriteView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private IdolMenuCardManager idolMenuCardManagement = null!;
    private Context context = new();
    private string favourite = "";

    public override bool FillsScreen => true;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        List<UserCardBaseStruct> cards = [];
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("user/user", new UserStruct(), user => favourite = user.UserCardId),
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => cards = [.. list.ListData]));
        // Building the card list is expensive, so it gets a frame of its own.
        yield return null;
        idolMenuCardManagement.InitializeCardList(cards, SetCard, IdolMenuSortView.SortType.UserCardId, isOrderby: true);
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        HelpPage.OpenOnce(FlagType.TUTORIAL_FAVORITE);
        yield break;
    }

    private void SetCard(IdolMenuCardData card, UserCardBaseStruct? cardBaseStruct) =>
        card.SetCardData(cardBaseStruct, () => Ask((UserCardStruct)cardBaseStruct!), isfavoriteCard: cardBaseStruct!.UserCardId == favourite, isLeader: false,
            isDeckMember: false, isWaitingCard: false, isDisplayEventBonus: false);

    private void Ask(UserCardStruct card) =>
        ViewService.Instance.AddView(new IdolMenuFavoritePopupView.Context { DetailCard = card, ChangeFavoriteAction = ChangeFavoriteAction });

    private void ChangeFavoriteAction()
    {
        context.ChangeFavoriteAction?.Invoke();
        OnClose();
    }

    /// <summary>
    /// Closes this screen and returns to the idol menu. If the idol menu isn't open below (a developer may open this screen by its name), it is
    /// opened.
    /// </summary>
    private void OnClose()
    {
        if (ViewService.Instance.GetView<IdolMenuView>() is not null) ViewService.Instance.RemoveView(this);
        else ViewService.Instance.ChangeView(new IdolMenuView.Context { IsBackAnim = true });
    }

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_FAVORITE);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called after another card has become the favourite.</summary>
        public Action? ChangeFavoriteAction;
    }
}
