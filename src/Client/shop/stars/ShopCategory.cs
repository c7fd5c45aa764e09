namespace Tivane;

/// <summary>The kinds of goods in the shop: time-limited offers, stars, and stamina.</summary>
public enum ShopCategory
{
    Limit = 0, Stone = 1, Stamina = 2,
}
