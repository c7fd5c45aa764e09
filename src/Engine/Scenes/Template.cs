using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>
/// An object with its descendants from a <c>.prefab</c> file. Scene files include it by &lt;Use&gt;, and code creates objects from it.
/// </summary>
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

    /// <summary>Creates the template's objects as the last child of another object.</summary>
    /// <param name="setUp">Called when all fields are set, before <c>OnCreate</c> of the new components.</param>
    public SceneObject Create(SceneObject parent, Action<SceneObject>? setUp = null) => tree.Value.Build(name => new(name, parent, active: false), setUp);

    /// <summary>Creates the template's objects as a new root of a scene.</summary>
    public SceneObject Create(Scene scene, Action<SceneObject>? setUp = null) => tree.Value.Build(name => new(name, scene, active: false), setUp);

    /// <summary>
    /// Creates the template's objects and returns the component of class <typeparamref name="T"/> on their root. Throws if the root has none.
    /// </summary>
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

    /// <summary>Reads the template and loads the assets it uses, so that <c>Create</c> is quick. May be called on a background thread.</summary>
    public void Preload()
    {
        if (isPreloaded) return;
        isPreloaded = true;
        tree.Value.Preload();
    }
}
