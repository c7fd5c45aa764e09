namespace Tivane;

/// <summary>The game's text colours, as 24-bit RGB values with red in the highest byte.</summary>
public enum FontColor
{
    DarkGray = 0x505050,
    LightGray = 0xD2D2D2,
    White = 0xFFFFFF,
    Red = 0xFF6464,
    Blue = 0x55B9FF,
}
