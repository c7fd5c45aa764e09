namespace Tivane.Engine;

/// <summary>A component that shows a text, which controls can change.</summary>
public interface IShowsText
{
    string Text { get; set; }
}
