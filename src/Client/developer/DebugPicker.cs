namespace Tivane;

/// <summary>Base class of the drop-downs on the developers' screen for lives. The displayed text is the selected value.</summary>
public abstract class DebugPicker : Component
{
    [FromScene] protected DropDown? dropDown;

    /// <summary>The displayed text. Empty if the scene contains no drop-down.</summary>
    protected string Shown
    {
        get => dropDown?.Label?.Text ?? "";
        set
        {
            if (dropDown?.Label is { } label) label.Text = value;
        }
    }

    protected void Add(params IEnumerable<string> options)
    {
        if (dropDown is null) return;
        dropDown.Options.AddRange(options);
        dropDown.RefreshOptions();
    }
}
