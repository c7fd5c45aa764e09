namespace Tivane;

/// <summary>
/// A tab of a <see cref="TabImageToggleGroup"/>, which finds its tabs by itself. The same text is in two labels: one is visible while the tab is
/// selected, the other while it isn't.
/// </summary>
public sealed class TabButton : Component
{
    [FromScene] private ImageToggle imageToggle = null!;
    [FromScene] private StandardText chosen = null!, other = null!;
    [FromScene] private string textId = "", text = "";

    internal TabImageToggleGroup.TabToggle Toggle => new() { ImageToggle = imageToggle, Text = chosen, offText = other };

    protected override void OnCreate()
    {
        foreach (var label in (StandardText[])[chosen, other])
            if (textId.Length > 0) label.SetTextId(textId);
            else label.Text = text;
    }
}
