namespace Tivane.Engine;

/// <summary>Makes sure that at most one of its toggles is on. Toggles join a group by their property <see cref="Toggle.Group"/>.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    /// <summary>Whether a click can turn off the only toggle that is on. Code can do so in any case.</summary>
    [FromScene] public bool AllowAllOff { get; set; }

    /// <summary>The toggle that is on, or null.</summary>
    public Toggle? Chosen => toggles.Find(static toggle => toggle is { IsOn: true, IsDestroyed: false });

    internal void Add(Toggle toggle) => toggles.Add(toggle);

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle? chosen, bool report)
    {
        toggles.RemoveAll(static toggle => toggle.IsDestroyed);
        for (var i = toggles.Count - 1; i >= 0; i--)
            // A callback of a toggle that is turned off may remove toggles from the group, so the list may be shorter now.
            if (i < toggles.Count && toggles[i] != chosen) toggles[i].Set(false, report);
    }
}
