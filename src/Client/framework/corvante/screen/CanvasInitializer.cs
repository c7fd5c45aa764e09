namespace QIR.CORVANTE;

/// <summary>
/// Permanently assigns the canvases on this object and below to the first camera that draws their layer. Without this, the camera of each canvas is
/// searched for again whenever any object is added, removed, activated or deactivated.
/// </summary>
public sealed class CanvasInitializer : Component
{
    public void Apply()
    {
        if (IsDestroyed) return;
        foreach (var canvas in Object.GetAllBelow<Canvas>(includeInactive: true))
            canvas.Camera = Game.Display.Cameras.FirstOrDefault(camera => (camera.Mask & 1 << canvas.Object.Layer) != 0) ?? canvas.Camera;
    }

    protected override void OnStart() => Apply();
}
