namespace Tivane;

/// <summary>A row of buttons of which one is selected. The selected button can't be pressed.</summary>
public class TabGroup : Component
{
    [FromScene] private int selectedIndex;
    [FromScene] private List<StandardButton> buttons = [];

    /// <summary>Passes the index of the new tab. Raised only when the player selects a tab, not when code does.</summary>
    [FromScene] public SceneEvent<int> OnTabChange { get; } = new();

    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            selectedIndex = value;
            Apply();
        }
    }

    public int TabCount => Buttons.Count;

    /// <summary>The buttons listed in the scene file; if there are none, all buttons below the group's object.</summary>
    protected List<StandardButton> Buttons => buttons.Count > 0 ? buttons : buttons = Object.GetAllBelow<StandardButton>(includeInactive: true);

    public void SetTabVisibility(int tabIndex, bool visibility) => Buttons[tabIndex].Object.Active = visibility;

    public void VisibleOnlyTab(int tabIndex)
    {
        for (var i = 0; i < Buttons.Count; i++) SetTabVisibility(i, i == tabIndex);
        SelectedIndex = tabIndex;
    }

    public void OnClick(StandardButton button)
    {
        SelectedIndex = Buttons.IndexOf(button);
        OnTabChange.Invoke(selectedIndex);
    }

    /// <summary>Updates the appearance of all tabs after the selection has changed.</summary>
    public virtual void Apply()
    {
        for (var i = 0; i < Buttons.Count; i++) Buttons[i].Interactable = i != selectedIndex;
    }

    protected override void OnStart()
    {
        foreach (var button in Buttons) button.OnClick.Add(() => OnClick(button));
        Apply();
    }
}
