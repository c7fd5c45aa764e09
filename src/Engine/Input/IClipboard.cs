namespace Tivane.Engine;

/// <summary>Where copied text goes; the window puts the system's in place.</summary>
public interface IClipboard
{
    string Text { get; set; }
}
