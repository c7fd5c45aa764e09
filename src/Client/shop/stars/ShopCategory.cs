namespace Tivane;

/// <summary>The kinds of goods in the shops.</summary>
public enum ShopCategory
{
    Limit = 0, Stone = 1, Stamina = 2,
}
