namespace Tivane.Engine;

/// <summary>The clipboard of a game without a window. Copied text stays inside the game.</summary>
internal sealed class PrivateClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
