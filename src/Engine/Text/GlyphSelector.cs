namespace Tivane.Engine;

/// <summary>
/// Finds glyphs whose face, outline and underlay can be drawn together in one quad. Called for all glyphs in reading order: the outline of a chosen
/// glyph never covers the face of one that was chosen before.
/// </summary>
internal struct GlyphSelector()
{
    private float baseline = float.PositiveInfinity;

    /// <summary>Right edge of the face of the last chosen glyph on the current line.</summary>
    private float right;

    /// <summary>Lowest edge of the faces of all chosen glyphs. <see cref="floor"/> leaves out those on the current line.</summary>
    private float bottom = float.PositiveInfinity, floor = float.PositiveInfinity;

    /// <param name="line">Baseline of the glyph's line.</param>
    /// <param name="back">The area that the glyph's outline and underlay may cover.</param>
    public bool TryTake(float line, Rect back, Rect face)
    {
        if (line != baseline) (baseline, right, floor) = (line, float.NegativeInfinity, bottom);
        if (back.X < right || back.Top > floor) return false;
        (right, bottom) = (face.Right, MathF.Min(bottom, face.Y));
        return true;
    }
}
