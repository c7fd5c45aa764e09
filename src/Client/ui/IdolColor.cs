namespace Tivane;

/// <summary>Knows the idols' colours, and gives backgrounds and the like one of them.</summary>
public sealed class IdolColor : Component
{
    /// <summary>From the first idol on.</summary>
    private static readonly Color[] colors =
        [.. "FF6F91 A486F4 45B6F2 F9C22E FF9340 3CCBAE 4C74F0 7CC24B E04FA6".Split(' ').Select(static color => Color.Parse(color))];

    [FromScene] private Graphic[] targets = [];

    /// <summary>How much of the colour is left beside white.</summary>
    [FromScene] private float share = 0.45f;

    /// <summary>One of whom this client knows nothing yet has white.</summary>
    public static Color Of(int characterId) => colors.ElementAtOrDefault(characterId - 1) is { A: > 0 } color ? color : Color.White;

    public static Color Of(string characterId) => Of(int.TryParse(characterId, out var id) ? id : 0);

    public void Show(int characterId) => Show(Of(characterId));

    public void Show(string characterId) => Show(Of(characterId));

    private void Show(Color color)
    {
        foreach (var target in targets) target.Color = Color.Lerp(Color.White, color, share);
    }
}
