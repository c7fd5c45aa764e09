using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws laid-out texts.</summary>
public static class TextDrawing
{
    /// <param name="toClip">From the space of the text's box to clip space.</param>
    /// <param name="visibleCount">How many characters show, counted like <see cref="TextLayout.CharacterCount"/>.</param>
    public static void Draw(this Batch batch, TextLayout text, in TextStyle style, in Matrix4x4 toClip, float alpha = 1, int visibleCount = int.MaxValue)
    {
        var glyphs = text.Glyphs;
        while (glyphs.Length > 0 && glyphs[^1].Character >= visibleCount) glyphs = glyphs[..^1];

        // Outlines reach over their neighbours' faces, so each layer of the whole text is drawn before the next.
        if (style.HasRims)
        {
            Draw(batch, glyphs, GlyphPart.Back, new(text, style.UnderlayAlone, toClip, alpha));
            Draw(batch, glyphs, GlyphPart.Back, new(text, style with { Underlay = Color.Clear }, toClip, alpha));
        }
        else if (style.HasOutline || style.HasUnderlay) Draw(batch, glyphs, GlyphPart.Back, new(text, style, toClip, alpha));
        Draw(batch, glyphs, GlyphPart.Face, new(text, style, toClip, alpha));
    }

    private static void Draw(Batch batch, ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, GlyphQuads quads)
    {
        if (glyphs.Length > 0) quads.Write(glyphs, part, batch.Glyphs(quads.Texture, glyphs.Length, quads.HasUnderlay && part != GlyphPart.Face));
    }
}
