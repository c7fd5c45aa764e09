namespace Tivane.Engine;

/// <summary>
/// Divides a picture with borders into three slices along one axis: two borders that keep their size, and a middle slice that is stretched.
/// </summary>
internal readonly struct Slices
{
    private readonly (float Place, float Share) start;
    private readonly (float Place, float Share) afterBorder;
    private readonly (float Place, float Share) beforeBorder;
    private readonly (float Place, float Share) end;

    /// <param name="length">Length at which the picture is drawn.</param>
    /// <param name="size">The picture's own length.</param>
    /// <param name="borderBefore">Length of the border at the beginning (left or bottom).</param>
    /// <param name="borderAfter">Length of the border at the end (right or top).</param>
    /// <param name="trimBefore">Length of the transparent margin that was cut off at the beginning of the picture.</param>
    /// <param name="trimAfter">Length of the transparent margin that was cut off at the end of the picture.</param>
    public Slices(float length, float size, float borderBefore, float borderAfter, float trimBefore, float trimAfter)
    {
        var borders = borderBefore + borderAfter;
        // Without borders the whole picture is stretched. If there is no space for the borders, both are shrunk by the same factor.
        var scale = borders > 0 ? MathF.Min(1, length / borders) : length / size;
        var drawn = size - trimBefore - trimAfter;
        start = (trimBefore * scale, 0);
        afterBorder = borders > 0 ? (borderBefore * scale, (borderBefore - trimBefore) / drawn) : start;
        beforeBorder = borders > 0 ? (length - borderAfter * scale, 1 - (borderAfter - trimAfter) / drawn) : (length - trimAfter * scale, 1);
        end = (length - trimAfter * scale, 1);
        Repeats = borders > 0 && size > borders ? Math.Max(1, (int)MathF.Round((length - borders) / (size - borders))) : 1;
    }

    /// <summary>How often the middle slice of a tiled picture is repeated; at least once.</summary>
    public int Repeats { get; }

    /// <summary>Returns where a boundary between slices is drawn: its distance from the left or lower edge of the picture's rectangle.</summary>
    /// <param name="line">Number of the boundary: 0 is the start of the first slice, 3 the end of the last.</param>
    public float Place(int line) => At(line).Place;

    /// <summary>
    /// Returns where a boundary between slices lies in the picture's part of the texture: 0 is its start, 1 its end. Boundaries are numbered as in
    /// <see cref="Place"/>.
    /// </summary>
    public float Share(int line) => At(line).Share;

    /// <summary>
    /// Returns the sides at which a slice forms the edge of the picture. If a border has no length, this is also the case for the middle slice.
    /// </summary>
    public Sides EdgesOf(int slice, Sides before, Sides after) =>
        (Place(slice) == start.Place ? before : Sides.None) | (Place(slice + 1) == end.Place ? after : Sides.None);

    private (float Place, float Share) At(int line) => line switch { 0 => start, 1 => afterBorder, 2 => beforeBorder, _ => end };
}
