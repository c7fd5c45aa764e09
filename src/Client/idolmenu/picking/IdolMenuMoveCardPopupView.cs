using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player pick cards to be moved from the card list to the waiting room, or back.</summary>
public sealed class IdolMenuMoveCardPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private CardPicker picker = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        Popup.TitleText.SetTextId(context.IsSendWaitRoom ? "IdolMenuMoveCardPopup001" : "IdolMenuMoveCardPopup006");
        yield return picker.Load(!context.IsSendWaitRoom, static _ => true);
    }

    private void OnDecide()
    {
        var limit = context.IsSendWaitRoom ? ConstList.WAITING_CARD_LIST_MAX_QUANTITY : ConstList.CARD_LIST_MAX_QUANTITY;
        if (context.MaxCount + picker.Picked.Count > limit && context.OnOverSelect is { } tell) tell();
        else
            ViewService.Instance.AddView(new IdolMenuMoveCardConfirmPopupView.Context
            {
                Cards = picker.Picked,
                IsSendWaitRoom = context.IsSendWaitRoom,
                OnBeforeClose = () =>
                {
                    context.OnDecide?.Invoke();
                    Close();
                },
            });
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Whether the cards move from the card list to the waiting room. False moves them back.</summary>
        public bool IsSendWaitRoom;

        /// <summary>Called instead of opening the confirmation if the target list has too little space for the picked cards.</summary>
        public Action? OnOverSelect;

        /// <summary>Number of cards that are already in the list to which the picked cards are moved.</summary>
        public int MaxCount;

        /// <summary>Called after the server has moved the cards.</summary>
        public Action? OnDecide;

        public override IEnumerator FillSample()
        {
            IsSendWaitRoom = true;
            yield break;
        }
    }
}
