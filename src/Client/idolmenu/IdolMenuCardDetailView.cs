namespace Tivane;

/// <summary>One card in full.</summary>
public sealed class IdolMenuCardDetailView : TivaneViewBase
{
    /// <summary>Where the player has come from.</summary>
    public enum ChangeType
    {
        Default = 0,
        CardList = 1,
        DeckEdit = 2,
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Those through which the player can page, in their order.</summary>
        public List<UserCardBaseStruct>? Cards;

        /// <summary>The one that he sees first.</summary>
        public UserCardBaseStruct? DetailCard;
        public bool ShowArrow = true;
        public Action? OnBeforeClose;

        /// <summary>Only to look at, such as one that has just been drawn.</summary>
        public bool IsShowOnly;

        /// <summary>The cards are those of the waiting room.</summary>
        public bool IsWaitCard;
        public ChangeType ChangeViewType;
        public int SelectDeckIndex = 1;

        /// <summary>What the list was like from which the player has come.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
