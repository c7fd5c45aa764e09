namespace Tivane.Engine;

/// <summary>Serves a game without a window.</summary>
internal sealed class PrivateClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
