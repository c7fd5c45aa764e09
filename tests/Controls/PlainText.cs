namespace Tivane.Tests.Controls;

/// <summary>A text of which every unit is ten wide, in a font without a snowman.</summary>
internal sealed class PlainText : Component, IEditableText
{
    public string Text { get; set; } = "";

    public float WidthUpTo(int index) => Text[..index].Length * 10;

    public bool CanShow(int codePoint) => codePoint != '☃';
}
