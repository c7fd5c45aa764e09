namespace Tivane;

/// <summary>Puts another card into the slot of a deck.</summary>
public sealed class IdolMenuCardChangeView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>None in an empty slot.</summary>
        public UserCardStruct? ChangeCard;
        public UserDeckSlotStruct? ChangeCardSlot;
        public int DeckIndex;
    }
}
