namespace Tivane;

/// <summary>Whether the picture of goods shows an item or a card.</summary>
public enum ImageType
{
    Item = 1,
    Card = 2,
}
