namespace Tivane;

/// <summary>A row of buttons of which one is chosen and can't be pressed again.</summary>
public class TabGroup : Component
{
    [FromScene] private int selectedIndex;
    [FromScene] private List<StandardButton> buttons = [];

    /// <summary>Hands over the new tab's place. Only the player's own choice raises it.</summary>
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

    /// <summary>Unless the scene names others, those that stand below the group.</summary>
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

    /// <summary>Shows which tab is chosen.</summary>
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
