namespace Tivane.Engine;

/// <summary>Fades everything below as one value, and decides whether it takes touches.</summary>
public sealed class CanvasGroup : Component
{
    [FromScene] public float Alpha { get; set; } = 1;

    /// <summary>False switches off all controls below.</summary>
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

    /// <summary>False lets touches through to what lies behind.</summary>
    [FromScene] public bool BlocksTouches { get; set; } = true;

    /// <summary>Groups further up don't count for this one.</summary>
    [FromScene] public bool IgnoresParents { get; set; }

    /// <summary>Whether all groups above an object let its controls be used.</summary>
    public static bool LetControlsWork(SceneObject sceneObject)
    {
        for (var at = sceneObject; at is not null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (!group.Interactable) return false;
            if (group.IgnoresParents) break;
        }
        return true;
    }

    /// <summary>What all groups above an object leave of it.</summary>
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
