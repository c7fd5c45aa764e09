namespace Tivane.Engine;

/// <summary>The clipboard for copied text: that of the operating system, or a private one in a game without a window.</summary>
public interface IClipboard
{
    string Text { get; set; }
}
