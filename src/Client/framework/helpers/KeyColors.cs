namespace Tivane;

// 24-bit numbers with red in the high byte; ColorHelper.GetColor makes colours of them.

public enum DifficultyColor
{
    Easy = 0x74D443,
    Normal = 0xFF8E32,
    Hard = 0xFF6673,
    Expert = 0xC88ED4,
}

public enum RankingColor
{
    First = 0xE2C223,
    Second = 0xA0BEC8,
    Third = 0xC67935,
}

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

public enum GachaColor
{
    Rare = 0xFF985A,
    LimitedRare = 0xFF6464,
    BirthRare = 0x3BB8FF,
    Ticket = 0xFF80B9,
    Friend = 0x64D279,
}
