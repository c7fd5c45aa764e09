namespace Tivane.Engine;

/// <summary>Fades its object and everything below together, and can switch off the controls and touches there.</summary>
public sealed class CanvasGroup : Component
{
    [FromScene] public float Alpha { get; set; } = 1;

    /// <summary>False disables all controls on the group's object and below it in the scene tree.</summary>
    [FromScene]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowOnControls();
        }
    } = true;

    /// <summary>False lets touches pass through the group to the objects behind it.</summary>
    [FromScene] public bool BlocksTouches { get; set; } = true;

    /// <summary>Whether the canvas groups above have no effect on this group and what is below it.</summary>
    [FromScene] public bool IgnoresParents { get; set; }

    /// <summary>Returns false if a canvas group on the object or above it disables controls.</summary>
    public static bool AreControlsEnabled(SceneObject sceneObject)
    {
        for (var at = sceneObject; at is not null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (!group.Interactable) return false;
            if (group.IgnoresParents) break;
        }
        return true;
    }

    /// <summary>Returns the product of the alphas of all canvas groups that affect the object: on the object itself and above it.</summary>
    public static float AlphaOf(SceneObject sceneObject)
    {
        var alpha = 1f;
        for (var at = sceneObject; at is not null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            alpha *= group.Alpha;
            if (group.IgnoresParents) break;
        }
        return alpha;
    }

    protected override void OnEnable()
    {
        if (!Interactable) ShowOnControls();
    }

    protected override void OnDisable()
    {
        if (!Interactable) ShowOnControls();
    }

    private void ShowOnControls()
    {
        if (Object is not { IsActive: true }) return;
        foreach (var control in Object.GetAllBelow<Selectable>()) control.ShowState();
    }
}
