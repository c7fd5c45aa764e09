namespace QIR.CORVANTE;

/// <summary>
/// Keeps the image of a camera in the aspect ratio of the reference screen. Wider screens get bars at the sides, narrower ones above and below.
/// </summary>
[Requires(typeof(Camera))]
public sealed class CameraScaler : Component
{
    [FromScene] private float referenceWidth = 1280;
    [FromScene] private float referenceHeight = 720;

    public void AdjustScreen()
    {
        var camera = Get<Camera>()!;
        // The part of the window that shows the game, without the bars that the window itself adds. The camera's viewport is relative to this part.
        var screen = Game.Screen.View;
        if (camera.Orthographic) camera.OrthographicSize = referenceHeight / 2;
        camera.Viewport = Fit(screen.Width, screen.Height);
    }

    /// <summary>Returns the largest centred area with the reference aspect ratio, as fractions of the screen's size.</summary>
    internal Rect Fit(float screenWidth, float screenHeight)
    {
        var width = Math.Min(1, referenceWidth * screenHeight / (referenceHeight * screenWidth));
        var height = Math.Min(1, referenceHeight * screenWidth / (referenceWidth * screenHeight));
        return new((1 - width) / 2, (1 - height) / 2, width, height);
    }

    protected override void OnStart() => AdjustScreen();
}
