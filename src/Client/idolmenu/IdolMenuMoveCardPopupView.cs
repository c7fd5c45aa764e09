namespace Tivane;

/// <summary>Moves cards between the card list and the waiting room.</summary>
public sealed class IdolMenuMoveCardPopupView : FramedPopupView
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>From the card list to the waiting room; otherwise back.</summary>
        public bool IsSendWaitRoom;

        /// <summary>Called in place of the question when there is no room for as many.</summary>
        public Action? OnOverSelect;

        /// <summary>How many cards are already where they are to go.</summary>
        public int MaxCount;
        public Action? OnDecide;
    }
}
