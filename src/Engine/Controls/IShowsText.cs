namespace Tivane.Engine;

/// <summary>A text on the screen that controls write to.</summary>
public interface IShowsText
{
    string Text { get; set; }
}
