namespace Tivane.Engine;

/// <summary>The characters of a font in one weight.</summary>
public sealed class FontFace
{
    private readonly Glyph[] glyphs;
    private readonly uint[] pairs;
    private readonly float[] adjustments;

    /// <summary>Index of each character's glyph in <see cref="glyphs"/>. 0 for characters that the font doesn't have.</summary>
    private readonly ushort[] places = new ushort[char.MaxValue + 1];

    /// <param name="glyphs">The first glyph is shown for all characters that the font doesn't have.</param>
    /// <param name="pairs">
    /// Pairs of letters with kerning, in ascending order: the left letter in the upper 16 bits, the right one in the lower.
    /// </param>
    /// <param name="adjustments">Kerning of each pair: how far its right letter is moved, for a text of size 1.</param>
    public FontFace(FontWeight weight, Glyph[] glyphs, uint[] pairs, float[] adjustments)
    {
        (Weight, this.glyphs, this.pairs, this.adjustments) = (weight, glyphs, pairs, adjustments);
        for (var i = 1; i < glyphs.Length; i++) places[glyphs[i].Character] = (ushort)i;
    }

    public FontWeight Weight { get; }

    public ReadOnlySpan<Glyph> Glyphs => glyphs;

    internal ReadOnlySpan<uint> Pairs => pairs;

    internal ReadOnlySpan<float> Adjustments => adjustments;

    /// <summary>Returns the glyph of a character, or a box if the font doesn't have the character.</summary>
    public ref readonly Glyph this[char character] => ref glyphs[places[character]];

    public bool Has(char character) => places[character] != 0;

    public float Kerning(char left, char right)
    {
        var place = Array.BinarySearch(pairs, (uint)left << 16 | right);
        return place < 0 ? 0 : adjustments[place];
    }
}
