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
        for (var group = Above(sceneObject); group is not null; group = group.Next)
            if (!group.Interactable) return false;
        return true;
    }

    /// <summary>Whether touches reach an object, as far as the groups above it decide that.</summary>
    public static bool LetTouchesReach(SceneObject sceneObject)
    {
        for (var group = Above(sceneObject); group is not null; group = group.Next)
            if (!group.BlocksTouches) return false;
        return true;
    }

    protected override void OnEnable()
    {
        if (!Interactable) ShowOnControls();
    }

    protected override void OnDisable()
    {
        if (!Interactable) ShowOnControls();
    }

    private CanvasGroup? Next => IgnoresParents || Object.Parent is null ? null : Above(Object.Parent);

    private static CanvasGroup? Above(SceneObject sceneObject)
    {
        for (var at = sceneObject; at is not null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Enabled: true } group) return group;
        return null;
    }

    private void ShowOnControls()
    {
        if (Object is not { IsActive: true }) return;
        foreach (var control in Object.GetAllBelow<Selectable>()) control.ShowState();
    }
}
