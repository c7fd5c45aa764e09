namespace Tivane;

/// <summary>Tells that there is no room for another card.</summary>
public sealed class CardMaxConfirmPopupView : FramedPopupView
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called before the player is led to his cards.</summary>
        public Action? OnDecide;
    }
}
