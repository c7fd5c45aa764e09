namespace Tivane;

/// <summary>Gallery page with a text whose width can be changed, to show how its lines are wrapped.</summary>
public sealed class TextsPage : Component
{
    [FromScene] private Transform? letter;

    private void OnWidth(float width) => letter!.Size = letter.Size with { X = width };
}
