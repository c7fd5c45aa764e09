/*
 * Loads the profile, user, decks and cards with requests that run side by side, and fills the pass
 * only when they have ended. The fields nickName and comment hold the texts last received, and
 * each edit pop-up opens with them. Confirming a pop-up sends the new text, and the screen changes
 * only when the reply arrives.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the player's own pass, as other players see it, with buttons to change the name and the comment.</summary>
public sealed class ProfileView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private PlayerPass pass = null!;
    [FromScene] private PlayerIdLabel playerId = null!;
    [FromScene] private int nameLimit = ConstList.NICKNAME_LENGTH_MAX, commentLimit = ConstList.COMMENTS_LENGTH_MAX;
    private string nickName = "", comment = "";

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        var (user, decks, cards) = (new UserStruct(), new UserDeckList(), new UserCardList());
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("profile/get", new UserProfileStruct(), reply => comment = reply.Comments),
            APIHelper.SendOrFindCacheAsync("user/user", user, reply => user = reply),
            APIHelper.SendOrFindCacheAsync("deck/collect", decks, reply => decks = reply),
            APIHelper.SendOrFindCacheAsync("card/collect", cards, reply => cards = reply));
        nickName = user.Nickname;
        playerId.Show(user.PlayerId);
        // The rank comes from the cached UserParameterStruct, with 1 as the fallback if the cache
        // has none. No login time is passed, so the pass hides that text.
        pass.Show(nickName, UserService.Instance.StructCache.Get<UserParameterStruct>()?.Rank ?? 1, comment);
        // The main deck is looked up by its DeckIndex, not by its position in the list. If none
        // matches, ShowUnit gets null and assigns no cards.
        yield return APIHelper.SideBySide(pass.ShowFavorite(user.CardId, user.CharacterId),
            pass.ShowUnit(decks.ListData.Find(deck => deck.DeckIndex == user.MainDeckIndex), cards));
    }

    private void OnClickBack() => ViewService.Instance.ChangeView(new HomeView.Context());

    /// <summary>
    /// The name is taken from the reply, not from the input, because the server may have shortened
    /// it. The chained assignment sets nickName first and then the pass, so both keep the same
    /// text.
    /// </summary>
    private void OnClickNameEditButton() => ViewService.Instance.AddView(new TextEditPopupView.Context
    {
        ContentText = nickName,
        HeaderTextId = "Profile008",
        BodyTextId = "Profile010",
        LimitTextId = "Profile012",
        TextLimit = nameLimit,
        OnDeceide = name => APIService.Instance.Send("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = name },
            reply => pass.Nickname = nickName = reply.Nickname),
    });

    private void OnClickCommentEditButton() => ViewService.Instance.AddView(new TextEditPopupView.Context
    {
        ContentText = comment,
        HeaderTextId = "Profile009",
        BodyTextId = "Profile011",
        LimitTextId = "Profile012",
        TextLimit = commentLimit,
        OnDeceide = text => APIService.Instance.Send("profile/updatecomments", new UpdateUserCommentsStruct { Comments = text },
            reply => pass.Comments = comment = reply.Comments),
    });

    public sealed class Context : TivaneViewContext;
}
