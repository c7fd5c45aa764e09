namespace Tivane.Engine;

/// <summary>Where the three slices of a picture along one axis lie: two that keep their size and one between them that stretches.</summary>
internal readonly struct Slices
{
    private readonly (float Place, float Share) start;
    private readonly (float Place, float Share) afterBorder;
    private readonly (float Place, float Share) beforeBorder;
    private readonly (float Place, float Share) end;

    /// <param name="length">How long the picture is shown.</param>
    /// <param name="size">How long it is by itself.</param>
    /// <param name="borderBefore">What keeps its size at the beginning.</param>
    /// <param name="borderAfter">And at the end.</param>
    /// <param name="trimBefore">What was cut away from the picture at the beginning.</param>
    /// <param name="trimAfter">And at the end.</param>
    public Slices(float length, float size, float borderBefore, float borderAfter, float trimBefore, float trimAfter)
    {
        var borders = borderBefore + borderAfter;
        // Without borders all stretches; without room for them they shrink together.
        var scale = borders > 0 ? MathF.Min(1, length / borders) : length / size;
        var drawn = size - trimBefore - trimAfter;
        start = (trimBefore * scale, 0);
        afterBorder = borders > 0 ? (borderBefore * scale, (borderBefore - trimBefore) / drawn) : start;
        beforeBorder = borders > 0 ? (length - borderAfter * scale, 1 - (borderAfter - trimAfter) / drawn) : (length - trimAfter * scale, 1);
        end = (length - trimAfter * scale, 1);
        Repeats = borders > 0 && size > borders ? Math.Max(1, (int)MathF.Round((length - borders) / (size - borders))) : 1;
    }

    /// <summary>How often the middle slice fits in by itself, at least once.</summary>
    public int Repeats { get; }

    /// <param name="line">0 to 3, from the beginning to the end.</param>
    public float Place(int line) => At(line).Place;

    /// <summary>The same in the drawn part of the texture, as a share of its length.</summary>
    public float Share(int line) => At(line).Share;

    /// <summary>At which of its sides along this axis a slice is the last that is seen.</summary>
    public Sides EdgesOf(int slice, Sides before, Sides after) =>
        (Place(slice) == start.Place ? before : Sides.None) | (Place(slice + 1) == end.Place ? after : Sides.None);

    private (float Place, float Share) At(int line) => line switch { 0 => start, 1 => afterBorder, 2 => beforeBorder, _ => end };
}
