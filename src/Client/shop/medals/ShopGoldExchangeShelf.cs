namespace Tivane;

/// <summary>A shelf that holds up to four goods of a medal shop.</summary>
public sealed class ShopGoldExchangeShelf : Component
{
    [FromScene] public SceneObject ItemContainer { get; private set; } = null!;
}
