namespace Tivane.Engine;

/// <summary>The colour that characters get from the tags around them.</summary>
/// <param name="Color">Replaces the text's own colour; null keeps it.</param>
/// <param name="Alpha">Multiplies the alpha of the text.</param>
public readonly record struct TextTint(Color? Color, float Alpha)
{
    public static readonly TextTint None = new(null, 1);

    /// <summary>
    /// Returns the colour of a character, from the text's own colour and this tint. The alpha of the text's colour also applies to coloured words, so
    /// that they fade with the text.
    /// </summary>
    public Color Apply(Color own) => Color is { } color ? color.WithAlpha(color.A * own.A * Alpha) : own.WithAlpha(own.A * Alpha);
}
