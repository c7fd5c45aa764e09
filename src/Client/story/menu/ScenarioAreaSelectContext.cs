namespace Tivane;

/// <summary>Base of the contexts of the story menus with several areas.</summary>
public abstract class ScenarioAreaSelectContext : TivaneViewContext
{
    /// <summary>
    /// Id of the event, idol or card whose stories the menu shows first. If it is empty or has no stories, the menu starts with the list of groups.
    /// </summary>
    public string GroupId = "";

    /// <summary>
    /// Called by the back button to return to the screen that has opened the menu. If it is null, the button leads through the menu's areas to
    /// <see cref="ScenarioSelectView"/>.
    /// </summary>
    public Action? OnBack;
}
