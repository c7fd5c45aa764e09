using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Colours and outlines of a text's letters. Lengths are shares of the distance that the font's distance fields cover around a letter, which is a
/// quarter of the font size in the game's font. What is further than 1 away from a letter is cut off.
/// </summary>
public readonly record struct TextStyle()
{
    public Color Face { get; init; } = Color.White;

    /// <summary>Makes letters bolder, or thinner if negative.</summary>
    public float FaceDilation { get; init; }

    public Color Outline { get; init; } = Color.Clear;

    /// <summary>
    /// How far the outline reaches to both sides of a letter's edge. If <see cref="FaceDilation"/> has the same value, the letter keeps its shape and
    /// the whole outline lies around it.
    /// </summary>
    public float OutlineWidth { get; init; }

    public float OutlineSoftness { get; init; }

    /// <summary>Colour of a second shape behind a letter's outline: a shadow, a glow or another outline.</summary>
    public Color Underlay { get; init; } = Color.Clear;

    /// <summary>Offset of the underlay to the right and upwards.</summary>
    public Vector2 UnderlayOffset { get; init; }

    public float UnderlayDilation { get; init; }

    public float UnderlaySoftness { get; init; }

    internal bool HasOutline => Outline.A > 0;

    internal bool HasUnderlay => Underlay.A > 0;

    /// <summary>
    /// Whether the underlays must be drawn before all outlines, because they would be visible on the outlines of neighbouring letters. Not needed if
    /// both have the same colour.
    /// </summary>
    internal bool NeedsSeparateUnderlay => HasOutline && HasUnderlay && Underlay.WithAlpha(1) != Outline.WithAlpha(1);

    /// <summary>The style for drawing only the underlays. The letters keep the shape that they have with an outline.</summary>
    internal TextStyle OnlyUnderlay => this with { Outline = Color.Clear, FaceDilation = FaceDilation - OutlineWidth };
}
