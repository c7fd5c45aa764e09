namespace Tivane;

/// <summary>A drop-down of the developers' screen for lives, of which what it shows is what counts.</summary>
public abstract class DebugPicker : Component
{
    [FromScene] protected DropDown? dropDown;

    /// <summary>Empty without a drop-down.</summary>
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
        dropDown.ShowOptions();
    }
}
