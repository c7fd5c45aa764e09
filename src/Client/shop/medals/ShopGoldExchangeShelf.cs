namespace Tivane;

/// <summary>A shelf for some goods.</summary>
public sealed class ShopGoldExchangeShelf : Component
{
    [FromScene] public SceneObject ItemContainer { get; private set; } = null!;
}
