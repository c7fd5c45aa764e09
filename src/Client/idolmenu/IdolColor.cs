namespace Tivane;

/// <summary>Gives a background the colour of an idol.</summary>
public sealed class IdolColor : Component
{
    [FromScene] private RawImage background = null!;

    /// <summary>From the first idol on.</summary>
    [FromScene] private Color[] colors = [];

    /// <summary>How much of the colour is left beside white.</summary>
    [FromScene] private float share = 0.45f;

    public void Show(int characterId) => background.Color = Color.Lerp(Color.White, colors[characterId - 1], share);
}
