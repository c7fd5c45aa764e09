namespace Tivane;

/// <summary>Knows the idols' colours, and gives a background one of them.</summary>
public sealed class IdolColor : Component
{
    [FromScene] private RawImage? background;

    /// <summary>From the first idol on.</summary>
    [FromScene] private Color[] colors = [];

    /// <summary>How much of the colour is left beside white.</summary>
    [FromScene] private float share = 0.45f;

    /// <summary>One of whom this client knows nothing yet has white.</summary>
    public Color Of(int characterId) => colors.ElementAtOrDefault(characterId - 1) is { A: > 0 } color ? color : Color.White;

    public void Show(int characterId)
    {
        if (background is not null) background.Color = Color.Lerp(Color.White, Of(characterId), share);
    }
}
