using System.Numerics;

namespace Tivane.Engine;

/// <summary>A visible character and its position in a laid-out text.</summary>
/// <param name="Pen">Where the character starts on the baseline.</param>
/// <param name="Character">Index of the character in the text, not counting tags.</param>
/// <param name="Tint">Index of the character's colour in <see cref="TextLayout.Tints"/>.</param>
public readonly record struct PlacedGlyph(Glyph Glyph, Vector2 Pen, float Size, int Character, int Tint);
