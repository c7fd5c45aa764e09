namespace Tivane;

/// <summary>Starts the live that has been chosen on a <see cref="DebugSceneView"/>.</summary>
public sealed class PlayButton : Component
{
    [FromScene] private DebugSceneView? DebugScene;

    public void OnClick() => DebugScene?.OnClick();
}
