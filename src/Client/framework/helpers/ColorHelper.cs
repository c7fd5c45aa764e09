namespace Tivane;

/// <summary>
/// Colours with a fixed meaning in the game, as 24-bit numbers (0xRRGGBB). Other folders add their own colours to this partial class.
/// </summary>
public static partial class ColorHelper
{
    /// <summary>As the <see cref="Graphic.Tint"/> of a text in a bright colour, this makes the text dark enough to be readable on white.</summary>
    public static readonly Color ReadableOnWhite = new(0.57f, 0.57f, 0.57f, 1);

    private static readonly Dictionary<int, RankingColor> rankingColors = new()
    {
        [1] = RankingColor.First,
        [2] = RankingColor.Second,
        [3] = RankingColor.Third,
    };

    private static readonly Dictionary<string, CharacterKeyColor> characterKeyColors = new()
    {
        ["1"] = CharacterKeyColor.Red,
        ["2"] = CharacterKeyColor.Blue,
        ["3"] = CharacterKeyColor.White,
        ["4"] = CharacterKeyColor.Yellow,
        ["5"] = CharacterKeyColor.Purple,
        ["6"] = CharacterKeyColor.Orange,
        ["7"] = CharacterKeyColor.Pink,
        ["8"] = CharacterKeyColor.Black,
        ["9"] = CharacterKeyColor.Green,
        ["10"] = CharacterKeyColor.Gray,
    };

    /// <param name="color">The colour as 0xRRGGBB. Higher bits are ignored.</param>
    /// <param name="alpha">The opacity, from 0 to 255.</param>
    public static Color GetColor(int color, int alpha) => new(Share(color >> 16), Share(color >> 8), Share(color), Share(alpha));

    public static Color SetAlpha(Color color, float alpha) => color.WithAlpha(alpha);

    /// <param name="ranking">The place in a ranking, from 1 to 3.</param>
    public static int GetRankingColor(int ranking) => (int)rankingColors[ranking];

    /// <summary>
    /// Returns the colour of an idol; grey when this version of the game doesn't know the id. Most screens use the colours of <see cref="IdolColor"/>
    /// instead.
    /// </summary>
    public static int GetCharacterKeyColor(string characterId) => (int)characterKeyColors.GetValueOrDefault(characterId, CharacterKeyColor.Gray);

    private static float Share(int value) => (value & 0xFF) / 255f;
}
