namespace Tivane;

/// <summary>The colours of the frames around songs, one for each song attribute, as 24-bit RGB values.</summary>
public enum AttributeColor
{
    Red = 0xFF4342,
    Yellow = 0xFF9306,
    Blue = 0x1B8CD2,
}

public static partial class ColorHelper
{
    public static int GetAttributeColor(AttributeType attribute) => (int)(attribute switch
    {
        AttributeType.Rock => AttributeColor.Red,
        AttributeType.Pops => AttributeColor.Yellow,
        _ => AttributeColor.Blue,
    });
}
