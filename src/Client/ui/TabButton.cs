namespace Tivane;

/// <summary>
/// A tab of a <see cref="TabImageToggleGroup"/>, which finds it by itself. It has one text in two looks: on the chosen tab, and on the others.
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
