namespace Tivane;

/// <summary>
/// Lies on a control that opens a view. While that view has no scene, the control can't be used, and is pale where it has a group of its own.
/// </summary>
public sealed class LeadsTo : Component
{
    private const float PaleAlpha = 0.45f;

    /// <summary>The view's name, such as "ShopView".</summary>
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
