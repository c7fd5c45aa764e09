namespace Tivane.Tests.Controls;

/// <summary>A text component for tests: each UTF-16 code unit is 10 wide, and the font has no glyph for a snowman.</summary>
internal sealed class PlainText : Component, IEditableText
{
    public string Text { get; set; } = "";

    public float WidthUpTo(int index) => Text[..index].Length * 10;

    public bool CanShow(int codePoint) => codePoint != '☃';
}
