namespace Tivane;

/// <summary>Lets the gallery's letter become narrower, so that its lines break anew.</summary>
public sealed class TextsPage : Component
{
    [FromScene] private Transform? letter;

    private void OnWidth(float width) => letter!.Size = letter.Size with { X = width };
}
