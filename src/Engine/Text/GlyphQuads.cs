using System.Numerics;

namespace Tivane.Engine;

/// <summary>Writes the characters of a laid-out text as the graphics card takes them.</summary>
internal readonly ref struct GlyphQuads
{
    private readonly Font font;
    private readonly ReadOnlySpan<TextTint> tints;
    private readonly TextStyle style;
    private readonly float alpha;
    private readonly GlyphVertex common;
    private readonly Vector4 origin;
    private readonly Vector4 right;
    private readonly Vector4 up;

    /// <param name="toClip">From the space of the text's box to clip space.</param>
    public GlyphQuads(TextLayout text, in TextStyle style, in Matrix4x4 toClip, float alpha)
    {
        font = text.Font;
        tints = text.Tints;
        this.style = style;
        this.alpha = alpha;
        origin = new(toClip.M41, toClip.M42, toClip.M43, toClip.M44);
        right = new(toClip.M11, toClip.M12, toClip.M13, toClip.M14);
        up = new(toClip.M21, toClip.M22, toClip.M23, toClip.M24);
        common = new()
        {
            OutlineWidth = 2 * OutlineWidth, OutlineSoftness = style.OutlineSoftness, UnderlaySoftness = style.UnderlaySoftness,
            UnderlayOffset = new Vector2(style.UnderlayOffset.X, -style.UnderlayOffset.Y) * font.Reach / TextureSize,
        };
    }

    public Texture Texture => font.Texture;

    public bool HasUnderlay => style.HasUnderlay;

    private float OutlineWidth => style.HasOutline ? style.OutlineWidth : 0;

    private Vector2 TextureSize => new(font.Texture.Width, font.Texture.Height);

    /// <param name="corners">Four for each glyph.</param>
    public void Write(ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, Span<GlyphVertex> corners)
    {
        for (var i = 0; i < glyphs.Length; i++) Write(glyphs[i], part, corners.Slice(i * 4, 4));
    }

    private void Write(in PlacedGlyph placed, GlyphPart part, Span<GlyphVertex> corners)
    {
        var glyph = placed.Glyph;
        var tint = tints[placed.Tint];
        var vertex = common;
        vertex.Part = part;
        vertex.Face = Fade(tint.Apply(style.Face), 1);
        vertex.Outline = Fade(style.Outline, tint.Alpha);
        vertex.Underlay = Fade(style.Underlay, tint.Alpha);
        vertex.FaceDilation = style.FaceDilation - OutlineWidth + glyph.Dilation;
        vertex.UnderlayDilation = style.UnderlayDilation + glyph.Dilation;

        var unitsPerPixel = placed.Size / font.PixelsPerSize;
        var (before, after) = Overhang(part, glyph.Dilation, 1 / unitsPerPixel);
        var (first, last) = (new Vector2(glyph.Left, glyph.Top) - before, new Vector2(glyph.Left + glyph.Width, glyph.Top + glyph.Height) + after);
        var corner = placed.Pen + glyph.Offset * placed.Size + new Vector2(-before.X, before.Y) * unitsPerPixel;
        var upperLeft = origin + corner.X * right + corner.Y * up;
        var across = (last.X - first.X) * unitsPerPixel * right;
        var down = (first.Y - last.Y) * unitsPerPixel * up;
        corners[0] = At(vertex, upperLeft + down, new(first.X, last.Y));
        corners[1] = At(vertex, upperLeft + down + across, last);
        corners[2] = At(vertex, upperLeft + across, new(last.X, first.Y));
        corners[3] = At(vertex, upperLeft, first);
    }

    private uint Fade(Color color, float share) => color.WithAlpha(color.A * share * alpha).Premultiplied();

    /// <summary>
    /// How far a quad reaches beyond the letter's own rectangle, in pixels of the texture: to the left and above, and to the right and below. A
    /// quad as large as the whole field would cost three times the drawing.
    /// </summary>
    /// <param name="unit">Room for the blurred edge of the outermost shape.</param>
    private (Vector2 Before, Vector2 After) Overhang(GlyphPart part, float dilation, float unit)
    {
        var edge = new Vector2(style.FaceDilation - OutlineWidth);
        var (before, after) = (edge, edge);
        if (part != GlyphPart.Face)
        {
            var outline = new Vector2(style.FaceDilation + OutlineWidth + style.OutlineSoftness / 2);
            var underlay = new Vector2(style.HasUnderlay ? style.UnderlayDilation + style.UnderlaySoftness / 2 : -1);
            var offset = new Vector2(style.UnderlayOffset.X, -style.UnderlayOffset.Y);
            (before, after) = (Vector2.Max(outline, underlay - offset), Vector2.Max(outline, underlay + offset));
        }
        var extra = new Vector2(dilation * font.Reach + unit);
        var most = new Vector2(font.Reach + 0.5f);
        return (Vector2.Clamp(before * font.Reach + extra, Vector2.Zero, most), Vector2.Clamp(after * font.Reach + extra, Vector2.Zero, most));
    }

    private GlyphVertex At(GlyphVertex vertex, Vector4 position, Vector2 pixel)
    {
        vertex.Position = position;
        vertex.Uv = pixel / TextureSize;
        return vertex;
    }
}
