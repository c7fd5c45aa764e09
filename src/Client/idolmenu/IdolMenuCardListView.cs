namespace Tivane;

/// <summary>All of the player's cards: those that he can use, and those that wait.</summary>
public sealed class IdolMenuCardListView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>The waiting room is shown first.</summary>
        public bool IsDisplayWaitCardList;

        /// <summary>The player comes to give up cards.</summary>
        public bool IsWithdrawal;

        /// <summary>The list as he left it.</summary>
        public IdolMenuCardManager.FilterSortData? FilterSortData;
    }
}
