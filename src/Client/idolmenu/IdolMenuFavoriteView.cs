namespace Tivane;

/// <summary>Chooses the favourite card.</summary>
public sealed class IdolMenuFavoriteView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when another card has become the favourite.</summary>
        public Action? ChangeFavoriteAction;
    }
}
