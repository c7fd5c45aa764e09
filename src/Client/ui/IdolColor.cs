namespace Tivane;

/// <summary>Returns the image colours of the idols, and tints graphics of the scene, such as backgrounds, in an idol's colour.</summary>
public sealed class IdolColor : Component
{
    /// <summary>The idols' colours, in the order of their ids, which start at 1.</summary>
    private static readonly Color[] colors =
        [.. "FF6F91 A486F4 45B6F2 F9C22E FF9340 3CCBAE 4C74F0 7CC24B E04FA6".Split(' ').Select(static color => Color.Parse(color))];

    [FromScene] private Graphic[] targets = [];

    /// <summary>How strong the colour is: 0 gives white, 1 the idol's full colour.</summary>
    [FromScene] private float share = 0.45f;

    /// <summary>Returns an idol's colour, or white if this version of the client doesn't know the idol.</summary>
    public static Color Of(int characterId) => colors.ElementAtOrDefault(characterId - 1) is { A: > 0 } color ? color : Color.White;

    public static Color Of(string characterId) => Of(int.TryParse(characterId, out var id) ? id : 0);

    public void Show(int characterId) => Show(Of(characterId));

    public void Show(string characterId) => Show(Of(characterId));

    private void Show(Color color)
    {
        foreach (var target in targets) target.Color = Color.Lerp(Color.White, color, share);
    }
}
