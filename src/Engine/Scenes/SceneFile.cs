namespace Tivane.Engine;

/// <summary>A scene as it was read from its file, ready to be built.</summary>
public sealed class SceneFile : Asset
{
    public const string Extension = ".scene";

    /// <summary>Makes the scene's objects, with all their fields set.</summary>
    public required Action<Scene> Build { get; init; }

    /// <summary>Loads beside the main thread what the scene will need.</summary>
    public Action Preload { get; init; } = static () => { };

    public static SceneFile Read(string path, byte[] bytes)
    {
        var root = SceneText.Read(path, bytes);
        var tree = new Lazy<ObjectTree>(() => ObjectTree.Read(reader => reader.ReadScene(path, root)));
        return new() { Path = path, Build = scene => tree.Value.Build(scene), Preload = () => tree.Value.Preload() };
    }
}
