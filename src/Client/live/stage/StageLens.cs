using System.Numerics;

namespace Tivane;

/// <summary>
/// Sets the field of view of its camera so that the whole width of the stage is visible on every screen. On a taller screen, more is visible above
/// and below.
/// </summary>
public sealed class StageLens : Component, IUpdate
{
    /// <summary>
    /// Displays the camera's texture if the camera doesn't draw to the screen directly. If their proportions differ, only the middle of the texture
    /// is visible.
    /// </summary>
    [FromScene] private RawImage? shown;
    private Camera stageCamera = null!;

    /// <summary>Distance, in pixels, from which the scene file's field of view covers exactly <see cref="GameScreen.LeastHeight"/>.</summary>
    private float distance;

    public void Update()
    {
        var (screen, height) = (Game.Screen.Size, Game.Screen.Size.Y);
        if (stageCamera.Target is { } target)
        {
            var shape = (float)target.Width / target.Height;
            height = MathF.Max(height, screen.X / shape);
            var part = screen / new Vector2(height * shape, height);
            if (shown is { } image) image.Part = new((1 - part.X) / 2, (1 - part.Y) / 2, part.X, part.Y);
        }
        stageCamera.FieldOfView = MathF.Atan(height / 2 / distance) * 360 / MathF.PI;
    }

    protected override void OnCreate()
    {
        stageCamera = Get<Camera>()!;
        distance = GameScreen.LeastHeight / 2 / MathF.Tan(stageCamera.FieldOfView * MathF.PI / 360);
    }
}
