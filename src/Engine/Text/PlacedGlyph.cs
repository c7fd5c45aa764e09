using System.Numerics;

namespace Tivane.Engine;

/// <summary>A character that shows, at its place in a laid-out text.</summary>
/// <param name="Pen">Where it stands on its line.</param>
/// <param name="Character">Its number in the text, counted without tags.</param>
/// <param name="Tint">Which of <see cref="TextLayout.Tints"/> colours it.</param>
public readonly record struct PlacedGlyph(Glyph Glyph, Vector2 Pen, float Size, int Character, int Tint);
