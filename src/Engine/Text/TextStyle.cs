using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// How the letters of a text look. Lengths are shares of how far the font's fields reach, a quarter of the text's size in the game's font; what
/// lies further out than 1 is cut off.
/// </summary>
public readonly record struct TextStyle()
{
    public Color Face { get; init; } = Color.White;

    /// <summary>Makes letters bolder, or thinner below 0.</summary>
    public float FaceDilation { get; init; }

    public Color Outline { get; init; } = Color.Clear;

    /// <summary>
    /// How far the outline reaches to either side of the face's edge. With a face dilated by as much, letters keep their shapes and all of the
    /// outline lies around them.
    /// </summary>
    public float OutlineWidth { get; init; }

    public float OutlineSoftness { get; init; }

    /// <summary>A second shape behind the outline: a shadow, a glow, or another rim.</summary>
    public Color Underlay { get; init; } = Color.Clear;

    /// <summary>To the right and upwards.</summary>
    public Vector2 UnderlayOffset { get; init; }

    public float UnderlayDilation { get; init; }

    public float UnderlaySoftness { get; init; }

    internal bool HasOutline => Outline.A > 0;

    internal bool HasUnderlay => Underlay.A > 0;

    /// <summary>Whether an underlay would show on the outlines of neighbours. One in the outline's colour doesn't.</summary>
    internal bool HasRims => HasOutline && HasUnderlay && Underlay.WithAlpha(1) != Outline.WithAlpha(1);

    /// <summary>The same letters with nothing but their underlay behind them.</summary>
    internal TextStyle UnderlayAlone => this with { Outline = Color.Clear, FaceDilation = FaceDilation - OutlineWidth };
}
