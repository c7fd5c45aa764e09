namespace Tivane;

/// <summary>Colours of the gacha categories, as 24-bit RGB numbers.</summary>
public enum GachaColor
{
    Rare = 0xFF985A,
    LimitedRare = 0xFF6464,
    BirthRare = 0x3BB8FF,
    Ticket = 0xFF80B9,
    Friend = 0x64D279,
}

public static partial class ColorHelper
{
    private static readonly Dictionary<GachaCategory, GachaColor> gachaColors = new()
    {
        [GachaCategory.Rare] = GachaColor.Rare,
        [GachaCategory.LimitedRare] = GachaColor.LimitedRare,
        [GachaCategory.BirthRare] = GachaColor.BirthRare,
        [GachaCategory.Ticket] = GachaColor.Ticket,
        [GachaCategory.Friend] = GachaColor.Friend,
    };

    /// <summary>
    /// Returns the colour of a category as a 24-bit RGB number. Throws for <see cref="GachaCategory.Tutorial"/>, which has no colour.
    /// </summary>
    public static int GetGachaColor(GachaCategory category) => (int)gachaColors[category];
}
