namespace Tivane;

/// <summary>The colours of the first three places in a ranking, as 0xRRGGBB. <see cref="ColorHelper.GetColor"/> converts them for drawing.</summary>
public enum RankingColor
{
    First = 0xE2C223,
    Second = 0xA0BEC8,
    Third = 0xC67935,
}

/// <summary>The colours that stand for idols, as 0xRRGGBB. <see cref="ColorHelper.GetColor"/> converts them for drawing.</summary>
public enum CharacterKeyColor
{
    Red = 0xFF6464,
    Blue = 0x55B9FF,
    White = 0xCDCDB9,
    Yellow = 0xFFC800,
    Purple = 0xAA8CC8,
    Orange = 0xFFAA00,
    Pink = 0xFF78AA,
    Black = 0x7D7D8C,
    Green = 0x64D278,
    Gray = 0xAFAFAF,
}
