namespace Tivane;

/// <summary>Gives up cards for medals.</summary>
public sealed class IdolMenuWithdrawalPopupView : FramedPopupView
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>Of the waiting room's cards.</summary>
        public bool IsWaitList;
        public Action? OnResetCardList;
    }
}
