using System.Numerics;

namespace Tivane.Engine;

/// <summary>Computes the quads with which the graphics card draws the characters of a laid-out text.</summary>
internal readonly ref struct GlyphQuads
{
    private readonly Font font;
    private readonly ReadOnlySpan<TextTint> tints;
    private readonly TextStyle style;
    private readonly float alpha;
    private readonly Vector2 view;

    /// <summary>The values that are the same for all corners of the text.</summary>
    private readonly GlyphVertex common;
    private readonly Vector4 origin;
    private readonly Vector4 right;
    private readonly Vector4 up;

    /// <param name="toClip">Transforms positions in the text's box to clip space.</param>
    /// <param name="view">Size in pixels of the area that is being drawn to.</param>
    public GlyphQuads(TextLayout text, in TextStyle style, in Matrix4x4 toClip, Vector2 view, float alpha)
    {
        font = text.Font;
        tints = text.Tints;
        this.style = style;
        this.alpha = alpha;
        this.view = view;
        origin = new(toClip.M41, toClip.M42, toClip.M43, toClip.M44);
        right = new(toClip.M11, toClip.M12, toClip.M13, toClip.M14);
        up = new(toClip.M21, toClip.M22, toClip.M23, toClip.M24);
        // A style's outline reaches equally far to both sides of the letter's edge. For the shader, it begins at the edge of the face. So the outline
        // gets twice the width here, and the face is made thinner (see FaceDilation below).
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

    /// <summary>Writes the quads of all glyphs.</summary>
    /// <param name="corners">Receives the result: four corners for each glyph.</param>
    public void Write(ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, Span<GlyphVertex> corners)
    {
        for (var i = 0; i < glyphs.Length; i++) Write(glyphs[i], part, corners.Slice(i * 4, 4));
    }

    /// <summary>
    /// Writes the quads only of the glyphs that <see cref="CountApart"/> counts (if <paramref name="apart"/> is true), or only of all others.
    /// </summary>
    public void Write(ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, Span<GlyphVertex> corners, bool apart)
    {
        var (selector, next) = (new GlyphSelector(), 0);
        foreach (ref readonly var glyph in glyphs)
        {
            if (StandsApart(glyph, ref selector) != apart) continue;
            Write(glyph, part, corners.Slice(next, 4));
            next += 4;
        }
    }

    /// <summary>
    /// Counts the glyphs that can be drawn in a single quad, because their outlines and underlays don't cover each other's faces: nearly all in a
    /// text with wide spacing, every second one in a tight text. The <see cref="GlyphSelector"/> chooses them.
    /// </summary>
    public int CountApart(ReadOnlySpan<PlacedGlyph> glyphs)
    {
        var (selector, count) = (new GlyphSelector(), 0);
        foreach (ref readonly var glyph in glyphs)
            if (StandsApart(glyph, ref selector)) count++;
        return count;
    }

    private bool StandsApart(in PlacedGlyph placed, ref GlyphSelector selector) =>
        selector.TryTake(placed.Pen.Y, PlaceOf(placed, Overhang(GlyphPart.Back, placed)), PlaceOf(placed, Overhang(GlyphPart.Face, placed)));

    private Rect PlaceOf(in PlacedGlyph placed, (Vector2 Before, Vector2 After) overhang)
    {
        var (before, after) = overhang;
        var (unitsPerPixel, corner) = (placed.Size / font.PixelsPerSize, placed.Pen + placed.Glyph.Offset * placed.Size);
        var (right, bottom) = (corner.X + (placed.Glyph.Width + after.X) * unitsPerPixel, corner.Y - (placed.Glyph.Height + after.Y) * unitsPerPixel);
        return Rect.Between(new(corner.X - before.X * unitsPerPixel, bottom), new(right, corner.Y + before.Y * unitsPerPixel));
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
        vertex.PixelSize = PixelSize(placed) / font.Texture.DistanceRange;

        var overhang = Overhang(part, placed);
        var (first, last) =
            (new Vector2(glyph.Left, glyph.Top) - overhang.Before, new Vector2(glyph.Left + glyph.Width, glyph.Top + glyph.Height) + overhang.After);
        var place = PlaceOf(placed, overhang);
        var lowerLeft = origin + place.X * right + place.Y * up;
        var (across, upwards) = (place.Width * right, place.Height * up);
        corners[0] = At(vertex, lowerLeft, new(first.X, last.Y));
        corners[1] = At(vertex, lowerLeft + across, last);
        corners[2] = At(vertex, lowerLeft + across + upwards, new(last.X, first.Y));
        corners[3] = At(vertex, lowerLeft + upwards, first);
    }

    private uint Fade(Color color, float share) => color.WithAlpha(color.A * share * alpha).Premultiplied();

    /// <summary>
    /// Returns how far a quad extends beyond the letter's own rectangle, in pixels of the texture: to the left and top, and to the right and bottom.
    /// Only as far as necessary, because quads as large as the distance field would take three times as long to draw.
    /// </summary>
    private (Vector2 Before, Vector2 After) Overhang(GlyphPart part, in PlacedGlyph placed)
    {
        var edge = new Vector2(style.FaceDilation - OutlineWidth);
        var (before, after) = (edge, edge);
        if (part != GlyphPart.Face)
        {
            var outline = new Vector2(style.FaceDilation + OutlineWidth + style.OutlineSoftness / 2);
            // Without an underlay, -1 lets only the outline count.
            var underlay = new Vector2(style.HasUnderlay ? style.UnderlayDilation + style.UnderlaySoftness / 2 : -1);
            var offset = new Vector2(style.UnderlayOffset.X, -style.UnderlayOffset.Y);
            (before, after) = (Vector2.Max(outline, underlay - offset), Vector2.Max(outline, underlay + offset));
        }
        // The outermost edge is blurred over one pixel of the target, and half of this pixel lies outside the edge.
        var extra = new Vector2(placed.Glyph.Dilation * font.Reach + PixelSize(placed) / 2);
        var most = new Vector2(font.Reach + 0.5f);
        return (Vector2.Clamp(before * font.Reach + extra, Vector2.Zero, most), Vector2.Clamp(after * font.Reach + extra, Vector2.Zero, most));
    }

    /// <summary>
    /// Returns how many pixels of the font's texture lie between two pixels of the target. If the text is distorted, this is the average of both
    /// directions.
    /// </summary>
    private float PixelSize(in PlacedGlyph placed)
    {
        var at = origin + placed.Pen.X * right + placed.Pen.Y * up;
        var (across, upwards) = (OnTarget(right, at), OnTarget(up, at));
        var units = MathF.Sqrt((across.LengthSquared() + upwards.LengthSquared()) / 2) / MathF.Abs(across.X * upwards.Y - across.Y * upwards.X);
        // The result is not finite if the text is seen edge-on or scaled to 0. Nothing is visible then.
        return float.IsFinite(units) ? units * font.PixelsPerSize / placed.Size : 0;
    }

    /// <summary>Returns how many pixels of the target one unit of the text's plane takes at a given place, horizontally and vertically.</summary>
    private Vector2 OnTarget(Vector4 unit, Vector4 at) => (new Vector2(unit.X, unit.Y) - new Vector2(at.X, at.Y) * (unit.W / at.W)) * view / (2 * at.W);

    private GlyphVertex At(GlyphVertex vertex, Vector4 position, Vector2 pixel)
    {
        vertex.Position = position;
        vertex.Uv = pixel / TextureSize;
        return vertex;
    }
}
