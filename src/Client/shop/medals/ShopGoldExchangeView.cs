namespace Tivane;

/// <summary>Where medals and coins are exchanged.</summary>
public sealed class ShopGoldExchangeView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
