using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws texts whose layout has been computed.</summary>
public static class TextDrawing
{
    /// <param name="toClip">Transforms positions in the text's box to clip space.</param>
    /// <param name="visibleCount">How many characters are visible, counted like <see cref="TextLayout.CharacterCount"/>.</param>
    public static void Draw(this Batch batch, TextLayout text, in TextStyle style, in Matrix4x4 toClip, float alpha = 1, int visibleCount = int.MaxValue)
    {
        var glyphs = text.Glyphs;
        while (glyphs.Length > 0 && glyphs[^1].Character >= visibleCount) glyphs = glyphs[..^1];
        if (glyphs.Length == 0) return;

        // If underlays differ in colour from the outlines, all underlays are drawn first: they would otherwise cover the outlines of neighbouring
        // letters.
        var front = style;
        if (style.NeedsSeparateUnderlay)
        {
            Draw(batch, glyphs, GlyphPart.Back, new(text, style.OnlyUnderlay, toClip, batch.ViewSize, alpha));
            front = style with { Underlay = Color.Clear };
        }
        var quads = new GlyphQuads(text, front, toClip, batch.ViewSize, alpha);
        if (front.HasOutline || front.HasUnderlay) DrawLayers(batch, glyphs, quads);
        else Draw(batch, glyphs, GlyphPart.Face, quads);
    }

    /// <summary>
    /// Draws a text with outlines or underlays so that none of them covers a neighbour's face. Letters far enough from each other need only one quad
    /// each. Of the letters between them, the outlines are drawn before these quads, and the faces after them.
    /// </summary>
    private static void DrawLayers(Batch batch, ReadOnlySpan<PlacedGlyph> glyphs, GlyphQuads quads)
    {
        var apart = quads.CountApart(glyphs);
        var others = glyphs.Length - apart;
        if (others > 0) quads.Write(glyphs, GlyphPart.Back, batch.Glyphs(quads.Texture, others, quads.HasUnderlay), apart: false);
        quads.Write(glyphs, GlyphPart.Whole, batch.Glyphs(quads.Texture, apart, quads.HasUnderlay), apart: true);
        if (others > 0) quads.Write(glyphs, GlyphPart.Face, batch.Glyphs(quads.Texture, others, haveUnderlay: false), apart: false);
    }

    private static void Draw(Batch batch, ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, GlyphQuads quads) =>
        quads.Write(glyphs, part, batch.Glyphs(quads.Texture, glyphs.Length, quads.HasUnderlay && part != GlyphPart.Face));
}
