namespace Tivane.Engine;

/// <summary>Keeps all but one of its toggles off. They join by their <see cref="Toggle.Group"/>.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    /// <summary>Whether a click on the one that is on turns it off. Code may do so in any case.</summary>
    [FromScene] public bool AllowAllOff { get; set; }

    /// <summary>The one that is on, or none.</summary>
    public Toggle? Chosen => toggles.Find(static toggle => toggle is { IsOn: true, IsDestroyed: false });

    internal void Add(Toggle toggle) => toggles.Add(toggle);

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle? chosen, bool report)
    {
        toggles.RemoveAll(static toggle => toggle.IsDestroyed);
        for (var i = toggles.Count - 1; i >= 0; i--)
            if (i < toggles.Count && toggles[i] != chosen) toggles[i].Set(false, report);
    }
}
