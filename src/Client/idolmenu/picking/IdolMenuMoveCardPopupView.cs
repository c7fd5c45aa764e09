using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Moves cards between the card list and the waiting room.</summary>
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
        /// <summary>From the card list to the waiting room; otherwise back.</summary>
        public bool IsSendWaitRoom;

        /// <summary>Called in place of the question when there is no room for as many.</summary>
        public Action? OnOverSelect;

        /// <summary>How many cards are already where they are to go.</summary>
        public int MaxCount;
        public Action? OnDecide;

        public override IEnumerator FillSample()
        {
            IsSendWaitRoom = true;
            yield break;
        }
    }
}
