using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>An object with all below it that files use and that code creates at run time.</summary>
public sealed class Template : Asset
{
    private readonly Lazy<ObjectTree> tree;
    private bool isPreloaded;

    private Template(XElement root)
    {
        Root = root;
        tree = new(() => ObjectTree.Read(reader => [reader.ReadTemplate(Path, Root)]));
    }

    internal XElement Root { get; }

    public static Template Read(string path, byte[] bytes) => new(SceneText.Read(path, bytes)) { Path = path };

    /// <summary>A new object as the last child of another.</summary>
    /// <param name="parent">Where it goes.</param>
    /// <param name="setUp">Called when all fields have their values and before any component is created.</param>
    public SceneObject Create(SceneObject parent, Action<SceneObject>? setUp = null) => tree.Value.Build(name => new(name, parent, active: false), setUp);

    /// <summary>A new root object of a scene.</summary>
    public SceneObject Create(Scene scene, Action<SceneObject>? setUp = null) => tree.Value.Build(name => new(name, scene, active: false), setUp);

    /// <summary>The same for templates whose root has a component that the caller works with.</summary>
    public T Create<T>(SceneObject parent, Action<T>? setUp = null) where T : class
    {
        T? component = null;
        Create(parent, created =>
        {
            component = created.Get<T>() ?? throw new InvalidOperationException($"'{Path}' has no {typeof(T).Name} on its outermost object; add it there.");
            setUp?.Invoke(component);
        });
        return component!;
    }

    /// <summary>Reads it and loads all that it needs, so that creating is quick. May run beside the main thread.</summary>
    public void Preload()
    {
        if (isPreloaded) return;
        isPreloaded = true;
        tree.Value.Preload();
    }
}
