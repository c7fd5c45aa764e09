namespace Tivane;

/// <summary>A group of tabs with a picture and a label each. Both look different on the selected tab.</summary>
public sealed class TabImageToggleGroup : TabGroup
{
    [FromScene] private List<TabToggle> toggles = [];
    [FromScene] private FontColor onFontColor = FontColor.White;
    [FromScene] private FontColor offFontColor = FontColor.DarkGray;
    [FromScene] private OutlineColor onOutlineColor = OutlineColor.Yellow;
    [FromScene] private OutlineColor offOutlineColor = OutlineColor.White;

    /// <summary>Whether the selected tab shows a label of its own, instead of the same label in other colours.</summary>
    [FromScene] private bool isParentMask;

    public override void Apply()
    {
        base.Apply();
        if (toggles.Count == 0) toggles = [.. Buttons.Select(static button => button.Get<TabButton>()).OfType<TabButton>().Select(static tab => tab.Toggle)];
        for (var i = 0; i < Math.Min(Buttons.Count, toggles.Count); i++) Apply(toggles[i], i == SelectedIndex);
    }

    private void Apply(TabToggle toggle, bool isSelected)
    {
        toggle.ImageToggle!.IsOn = isSelected;
        if (isParentMask)
        {
            toggle.Text!.Object.Active = isSelected;
            if (toggle.offText is { } off) off.Object.Active = !isSelected;
            return;
        }
        toggle.Text!.FontColor = isSelected ? onFontColor : offFontColor;
        toggle.Text.OutlineColor = isSelected ? onOutlineColor : offOutlineColor;
    }

    public sealed class TabToggle
    {
        public ImageToggle? ImageToggle;
        public StandardText? Text;
        public StandardText? offText;
    }
}
