namespace Tivane;

/// <summary>The colours that texts have, as 24-bit numbers with red in the high byte.</summary>
public enum FontColor
{
    DarkGray = 0x505050,
    LightGray = 0xD2D2D2,
    White = 0xFFFFFF,
    Red = 0xFF6464,
    Blue = 0x55B9FF,
}
