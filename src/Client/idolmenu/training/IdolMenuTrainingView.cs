namespace Tivane;

/// <summary>Chooses the card to be trained.</summary>
public sealed class IdolMenuTrainingView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>What the list was like when the player left it.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
