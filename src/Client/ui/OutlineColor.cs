namespace Tivane;

/// <summary>The colours of text outlines, as 24-bit RGB values with red in the highest byte.</summary>
public enum OutlineColor
{
    White = 0xFFFFFF,
    Orange = 0xB97617,
    Purple = 0x744E9B,
    Yellow = 0xA07800,
    Blue = 0x1E73BE,
    Red = 0xC84B4B,
    Cream = 0x969683,
    Green = 0x1E9632,
    DarkBlue = 0x4B485E,
    DarkPink = 0xDC2864,
    Gray = 0x747474,
    Pink = 0xFFBFD7,
    LightRed = 0xFF6464,
}
