namespace Tivane;

/// <summary>Tells how many of the player's stars were paid for.</summary>
public sealed class ShopStarInformationView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
