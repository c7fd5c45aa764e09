namespace Tivane.Engine;

/// <summary>What a tag does to the colour of the characters inside it.</summary>
/// <param name="Color">Stands in place of the text's own colour; none keeps that.</param>
/// <param name="Alpha">Multiplies the alpha.</param>
public readonly record struct TextTint(Color? Color, float Alpha)
{
    public static readonly TextTint None = new(null, 1);

    /// <summary>The face's colour under this tint. A text that fades as a whole takes its tinted words along.</summary>
    public Color Apply(Color own) => Color is { } color ? color.WithAlpha(color.A * own.A * Alpha) : own.WithAlpha(own.A * Alpha);
}
