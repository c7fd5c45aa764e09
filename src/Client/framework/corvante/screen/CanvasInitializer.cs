namespace QIR.CORVANTE;

/// <summary>
/// Binds the canvases here and below to the first camera that sees their layer, for good. Without it a canvas looks for its camera anew
/// whenever a scene opens or closes.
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
