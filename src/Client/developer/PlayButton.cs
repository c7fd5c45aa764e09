namespace Tivane;

/// <summary>Button that starts the live that is selected on a <see cref="DebugSceneView"/>.</summary>
public sealed class PlayButton : Component
{
    [FromScene] private DebugSceneView? DebugScene;

    public void OnClick() => DebugScene?.OnClick();
}
