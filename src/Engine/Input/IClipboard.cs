namespace Tivane.Engine;

/// <summary>The clipboard for copied text. The game's window replaces the default one by that of the system.</summary>
public interface IClipboard
{
    string Text { get; set; }
}
