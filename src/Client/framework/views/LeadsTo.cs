namespace Tivane;

/// <summary>
/// Placed on a control that opens a view. If that view has no scene, the control is disabled, and dimmed when it has a <see cref="CanvasGroup"/>.
/// </summary>
public sealed class LeadsTo : Component
{
    private const float PaleAlpha = 0.45f;

    /// <summary>The name of the view that the control opens, such as "ShopView".</summary>
    [FromScene] private string view = "";

    public string View => view;

    protected override void OnStart()
    {
        if (ViewProvideService.Instance.HasScene(view)) return;
        Game.Log.WarnOnce($"{Object.PathInScene} can't be used: its view '{view}' has no scene.");
        Get<Selectable>()!.Interactable = false;
        if (Get<CanvasGroup>() is { } group) group.Alpha = PaleAlpha;
    }
}
