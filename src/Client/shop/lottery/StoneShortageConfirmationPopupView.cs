namespace Tivane;

/// <summary>Tells how many stars are missing, and leads to where they are sold.</summary>
public sealed class StoneShortageConfirmationPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public int NeedQunatity;
        public int FreeQuantity;
        public int PayQuantity;

        /// <summary>Only stars that were paid for count.</summary>
        public bool IsPayOnly;

        /// <summary>Called with the shop's tab in place of opening the shop.</summary>
        public Action<int>? SubstituteDecide;
    }
}
