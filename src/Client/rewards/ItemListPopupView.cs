namespace Tivane;

/// <summary>What the player owns.</summary>
public sealed class ItemListPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
