/*
 * Shows the cards from its context and, once the player accepts, sends their ids to one of two
 * endpoints, depending on the direction of the move. Both requests end in the same callback, which
 * opens a notice with the number of cards, informs the opener and closes this pop-up. The
 * context's card list and direction flag are read at each of these steps, so they must stay
 * unchanged while the pop-up is open.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm which cards are moved to the waiting room or back, then has the server move them.</summary>
public sealed class IdolMenuMoveCardConfirmPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText countText = null!, moveConfirmText = null!, decideText = null!;
    [FromScene] private PickedCards cards = null!;
    /// <summary>
    /// Stays in use when the pop-up is opened without a context: no cards, and the direction back
    /// to the card list.
    /// </summary>
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        cards.Show(context.Cards);
        countText.SetTextParams(context.Cards.Count);
        moveConfirmText.SetTextId(context.IsSendWaitRoom ? "IdolMenuMoveCardConfirmPopup003" : "IdolMenuMoveCardConfirmPopup009");
        decideText.SetTextId(context.IsSendWaitRoom ? "IdolMenuMoveCardConfirmPopup005" : "IdolMenuMoveCardConfirmPopup011");
        yield break;
    }

    /// <summary>
    /// Only the request's callback leads to OnMoved, so until it runs the pop-up stays open and the
    /// opener isn't told of a move.
    /// </summary>
    private void OnDecide()
    {
        if (context.IsSendWaitRoom)
            APIHelper.SendOrShowRefusal("card/movetowaiting",
                new WaitingRoomSendList { ListData = context.Cards.ConvertAll(static card => new WaitingRoomSendStruct(card.UserCardId)) }, _ => OnMoved());
        else APIHelper.SendOrShowRefusal("card/movefromwaiting",
            new UserCardListSendList { ListData = context.Cards.ConvertAll(static card => new UserCardListSendStruct(card.UserCardId)) }, _ => OnMoved());
    }

    private void OnMoved()
    {
        ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
        {
            TitleTextId = "IdolMenuMoveCardConfirmPopup006",
            isDisplayBackground = true,
            BodyTextContexts =
            [
                new() { Font = FontColor.Blue, TextId = "IdolMenuMoveCardConfirmPopup008", TextParameters = [context.Cards.Count] },
                new() { Font = FontColor.DarkGray, TextId = context.IsSendWaitRoom ? "IdolMenuMoveCardConfirmPopup007" : "IdolMenuMoveCardConfirmPopup010" },
            ],
            ButtonContexts = [new() { Color = CommonConfirmView.ButtonColor.Yellow, TextId = "Popup004" }],
        });
        // IdolMenuMoveCardPopupView passes a callback that closes itself, so the picker beneath
        // closes before this pop-up does.
        context.OnBeforeClose?.Invoke();
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        public List<UserCardBaseStruct> Cards = [];

        /// <summary>Whether the cards move from the card list to the waiting room. False moves them back.</summary>
        public bool IsSendWaitRoom;

        /// <summary>Called after the server has moved the cards.</summary>
        public Action? OnBeforeClose;

        public override IEnumerator FillSample()
        {
            IsSendWaitRoom = true;
            // The sample cards come from the card list, which fits the direction set above. A list
            // of two cards gives both.
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => Cards = [.. cards.ListData.TakeLast(3)]);
        }
    }
}
