namespace Tivane.Tests.Text;

/// <summary>
/// A font with simple measures: Latin letters are half as wide as the font size, other characters as wide as it, and lines as high.
/// </summary>
public static class PlainFont
{
    public static Font Make() => new(new(1, 1, TextureFormat.Single, [0]) { DistanceRange = 20 }, Enum.GetValues<FontWeight>().Select(Face))
    {
        PixelsPerSize = 40, Ascent = 0.8f, Descent = 0.2f,
    };

    private static FontFace Face(FontWeight weight)
    {
        var characters = Enumerable.Range(' ', 95).Concat(Enumerable.Range('、', 0x100)).Concat("…一二三四五（）".Select(letter => (int)letter))
            .Select(code => (char)code).Distinct();
        Glyph[] glyphs = [GlyphOf('\0', 1), .. characters.Select(letter => GlyphOf(letter, letter <= '~' ? 0.5f : 1))];
        return new(weight, glyphs, ['A' << 16 | 'V'], [-0.1f]);
    }

    private static Glyph GlyphOf(char character, float advance) => new()
    {
        Character = character, Advance = advance, Width = (ushort)(character == ' ' ? 0 : 20), Height = 20, Offset = new(0, 0.5f),
    };
}
