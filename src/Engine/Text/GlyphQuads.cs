using System.Numerics;

namespace Tivane.Engine;

/// <summary>Writes the characters of a laid-out text as the graphics card takes them.</summary>
internal readonly ref struct GlyphQuads
{
    private readonly Font font;
    private readonly ReadOnlySpan<TextTint> tints;
    private readonly TextStyle style;
    private readonly float alpha;
    private readonly Vector2 view;
    private readonly GlyphVertex common;
    private readonly Vector4 origin;
    private readonly Vector4 right;
    private readonly Vector4 up;

    /// <param name="toClip">From the space of the text's box to clip space.</param>
    /// <param name="view">The pixels that clip space covers.</param>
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

    /// <summary>Writes all glyphs.</summary>
    /// <param name="corners">Four for each glyph.</param>
    public void Write(ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, Span<GlyphVertex> corners)
    {
        for (var i = 0; i < glyphs.Length; i++) Write(glyphs[i], part, corners.Slice(i * 4, 4));
    }

    /// <summary>Writes only those that stand apart, or only all others.</summary>
    public void Write(ReadOnlySpan<PlacedGlyph> glyphs, GlyphPart part, Span<GlyphVertex> corners, bool apart)
    {
        var (row, next) = (new GlyphRow(), 0);
        foreach (ref readonly var glyph in glyphs)
        {
            if (StandsApart(glyph, ref row) != apart) continue;
            Write(glyph, part, corners.Slice(next, 4));
            next += 4;
        }
    }

    /// <summary>How many glyphs have backs that reach no other one's face among them: nearly all of a wide text, every second one of a tight text.</summary>
    public int CountApart(ReadOnlySpan<PlacedGlyph> glyphs)
    {
        var (row, count) = (new GlyphRow(), 0);
        foreach (ref readonly var glyph in glyphs)
            if (StandsApart(glyph, ref row)) count++;
        return count;
    }

    private bool StandsApart(in PlacedGlyph placed, ref GlyphRow row) =>
        row.Takes(placed.Pen.Y, PlaceOf(placed, Overhang(GlyphPart.Back, placed)), PlaceOf(placed, Overhang(GlyphPart.Face, placed)));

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
    /// How far a quad reaches beyond the letter's own rectangle, in pixels of the texture: to the left and above, and to the right and below. A
    /// quad as large as the whole field would cost three times the drawing.
    /// </summary>
    private (Vector2 Before, Vector2 After) Overhang(GlyphPart part, in PlacedGlyph placed)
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
        // The edge of the outermost shape is blurred over a pixel, half of which lies outside.
        var extra = new Vector2(placed.Glyph.Dilation * font.Reach + PixelSize(placed) / 2);
        var most = new Vector2(font.Reach + 0.5f);
        return (Vector2.Clamp(before * font.Reach + extra, Vector2.Zero, most), Vector2.Clamp(after * font.Reach + extra, Vector2.Zero, most));
    }

    /// <summary>How many pixels of the texture lie between two of the target; a mean where it is not the same both ways.</summary>
    private float PixelSize(in PlacedGlyph placed)
    {
        var at = origin + placed.Pen.X * right + placed.Pen.Y * up;
        var (across, upwards) = (OnTarget(right, at), OnTarget(up, at));
        var units = MathF.Sqrt((across.LengthSquared() + upwards.LengthSquared()) / 2) / MathF.Abs(across.X * upwards.Y - across.Y * upwards.X);
        // Seen from its edge, or scaled to nothing, a text has no pixels.
        return float.IsFinite(units) ? units * font.PixelsPerSize / placed.Size : 0;
    }

    /// <summary>The pixels that a unit of the text's plane takes at a place of it.</summary>
    private Vector2 OnTarget(Vector4 unit, Vector4 at) => (new Vector2(unit.X, unit.Y) - new Vector2(at.X, at.Y) * (unit.W / at.W)) * view / (2 * at.W);

    private GlyphVertex At(GlyphVertex vertex, Vector4 position, Vector2 pixel)
    {
        vertex.Position = position;
        vertex.Uv = pixel / TextureSize;
        return vertex;
    }
}
