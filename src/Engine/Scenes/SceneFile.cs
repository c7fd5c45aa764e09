namespace Tivane.Engine;

/// <summary>A scene file that has been read. Its scene can be built any number of times.</summary>
public sealed class SceneFile : Asset
{
    public const string Extension = ".scene";

    /// <summary>Creates the scene's objects and sets their fields.</summary>
    public required Action<Scene> Build { get; init; }

    /// <summary>Loads the assets that the scene uses. Called on a background thread, so that building the scene doesn't block a frame.</summary>
    public Action Preload { get; init; } = static () => { };

    public static SceneFile Read(string path, byte[] bytes)
    {
        var root = SceneText.Read(path, bytes);
        var tree = new Lazy<ObjectTree>(() => ObjectTree.Read(reader => reader.ReadScene(path, root)));
        return new() { Path = path, Build = scene => tree.Value.Build(scene), Preload = () => tree.Value.Preload() };
    }
}
