namespace Tivane;

/// <summary>What a picture of goods shows.</summary>
public enum ImageType
{
    Item = 1,
    Card = 2,
}
