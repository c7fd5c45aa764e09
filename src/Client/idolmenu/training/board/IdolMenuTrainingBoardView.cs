namespace Tivane;

/// <summary>The squares on which a card is trained.</summary>
public sealed class IdolMenuTrainingBoardView : TivaneViewBase
{
    /// <summary>Where the player has come from.</summary>
    public enum ChangeType
    {
        Default = 0,
        CardDetail = 1,
    }

    public sealed class Context : TivaneViewContext
    {
        public UserCardBaseStruct? TrainingCharacter;

        /// <summary>What the list was like from which the player has come.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
        public ChangeType ChangeViewType;
    }
}
