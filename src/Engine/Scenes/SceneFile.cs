namespace Tivane.Engine;

/// <summary>A scene as it was read from its file, ready to be built.</summary>
public sealed class SceneFile : Asset
{
    /// <summary>Makes the scene's objects, with all their fields set.</summary>
    public required Action<Scene> Build { get; init; }
}
