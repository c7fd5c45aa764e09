namespace Tivane;

/// <summary>Lets the camera beside it see the stage in its whole width on every screen; higher ones show more above and below.</summary>
public sealed class StageLens : Component, IUpdate
{
    private Camera eye = null!;
    private float distance;

    public void Update() => eye.FieldOfView = MathF.Atan(Game.Screen.Size.Y / 2 / distance) * 360 / MathF.PI;

    protected override void OnCreate()
    {
        eye = Get<Camera>()!;
        distance = GameScreen.LeastHeight / 2 / MathF.Tan(eye.FieldOfView * MathF.PI / 360);
    }
}
