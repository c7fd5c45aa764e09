using System.Numerics;

namespace Tivane;

/// <summary>Lets the camera beside it see the stage in its whole width on every screen; higher ones show more above and below.</summary>
public sealed class StageLens : Component, IUpdate
{
    /// <summary>Shows the camera's picture when it doesn't draw on the screen itself. Of a picture of another shape the middle is seen.</summary>
    [FromScene] private RawImage? shown;
    private Camera eye = null!;
    private float distance;

    public void Update()
    {
        var (screen, height) = (Game.Screen.Size, Game.Screen.Size.Y);
        if (eye.Target is { } target)
        {
            var shape = (float)target.Width / target.Height;
            height = MathF.Max(height, screen.X / shape);
            var part = screen / new Vector2(height * shape, height);
            if (shown is { } image) image.Part = new((1 - part.X) / 2, (1 - part.Y) / 2, part.X, part.Y);
        }
        eye.FieldOfView = MathF.Atan(height / 2 / distance) * 360 / MathF.PI;
    }

    protected override void OnCreate()
    {
        eye = Get<Camera>()!;
        distance = GameScreen.LeastHeight / 2 / MathF.Tan(eye.FieldOfView * MathF.PI / 360);
    }
}
