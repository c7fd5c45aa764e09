/*
 * Requests a ranked player's details and shows them as a pass. OnViewDidAdd sends the song's and
 * the player's ids, keeps the user from the reply and fills the pass from it: first the texts,
 * then the favourite card and the unit. OnLongPress uses the same stored user to open the card's
 * details.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the pass of a player in a song's ranking.</summary>
public sealed class OtherUserInformationPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private PlayerPass pass = null!;
    private OtherUserStruct? otherUserStruct;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        var player = context.RankingUserStruct ?? new();
        yield return APIService.Instance.SendAsync("ranking/getranker",
            new RankingUserDetailStruct { PlaymusicId = context.PlayMusicId, PlayerId = player.PlayerId }, reply => otherUserStruct = reply.User);
        // Nickname and rank come from the ranking entry in the context, comment and last login
        // from the reply, so this has to follow the request.
        pass.Show(player.Nickname, player.Rank, otherUserStruct!.Comments, otherUserStruct.LastLoginAt);
        yield return APIHelper.SideBySide(
            pass.ShowFavorite(otherUserStruct.Card.CardId, otherUserStruct.Card.CharacterId, CommonCharacterCard.CardDecorationType.Frame),
            pass.ShowUnit(otherUserStruct.Deck, otherUserStruct.CardList));
    }

    private void OnLongPress()
    {
        // Before the reply has arrived there is no card to show, and a long press does nothing.
        if (otherUserStruct is not null) ViewService.Instance.AddView(OtherUserCardDetailPopupView.Context.Of(otherUserStruct.Card));
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Id of the ranking's song and difficulty.</summary>
        public string PlayMusicId = "";
        public RankingUserStruct? RankingUserStruct;

        public override IEnumerator FillSample()
        {
            (PlayMusicId, RankingUserStruct) = ("6100000011", new() { PlayerId = "700000001", Nickname = "Marzipan", Rank = ConstList.MAX_USER_RANK });
            yield break;
        }
    }
}
