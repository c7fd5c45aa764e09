namespace QIR.CORVANTE;

/// <summary>Keeps a camera's picture in the shape of the reference screen, with bars at its sides on a screen of another shape.</summary>
[Requires(typeof(Camera))]
public sealed class CameraScaler : Component
{
    [FromScene] private float referenceWidth = 1280;
    [FromScene] private float referenceHeight = 720;

    public void AdjustScreen()
    {
        var camera = Get<Camera>()!;
        // The window's own bars are no part of what a camera shares.
        var screen = Game.Screen.View;
        if (camera.Orthographic) camera.OrthographicSize = referenceHeight / 2;
        camera.Viewport = Fit(screen.Width, screen.Height);
    }

    /// <summary>The share of a screen that has the reference shape.</summary>
    internal Rect Fit(float screenWidth, float screenHeight)
    {
        var width = Math.Min(1, referenceWidth * screenHeight / (referenceHeight * screenWidth));
        var height = Math.Min(1, referenceHeight * screenWidth / (referenceWidth * screenHeight));
        return new((1 - width) / 2, (1 - height) / 2, width, height);
    }

    protected override void OnStart() => AdjustScreen();
}
