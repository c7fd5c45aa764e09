namespace Tivane.Engine;

/// <summary>Picks letters of a text, in reading order, so that what lies behind one never covers the face of another.</summary>
internal struct GlyphRow()
{
    private float baseline = float.PositiveInfinity;

    /// <summary>Where the last face on the line ends.</summary>
    private float right;

    /// <summary>The lowest edge of all faces, and that of the lines above.</summary>
    private float bottom = float.PositiveInfinity, floor = float.PositiveInfinity;

    /// <param name="line">Where the letter stands.</param>
    /// <param name="back">All that it may cover.</param>
    public bool Takes(float line, Rect back, Rect face)
    {
        if (line != baseline) (baseline, right, floor) = (line, float.NegativeInfinity, bottom);
        if (back.X < right || back.Top > floor) return false;
        (right, bottom) = (face.Right, MathF.Min(bottom, face.Y));
        return true;
    }
}
