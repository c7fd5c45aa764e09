namespace Tivane.Engine;

/// <summary>
/// All objects described by a scene or template file, including those of the templates it uses. It is read once and can be built any number of times.
/// </summary>
internal sealed class ObjectTree
{
    private readonly List<ObjectNode> objects = [];
    private readonly int componentCount;

    public ObjectTree(IEnumerable<ObjectNode> roots)
    {
        foreach (var root in roots)
        {
            objects.Add(root);
            objects.AddRange(root.Below());
        }
        for (var i = 0; i < objects.Count; i++)
        {
            objects[i].Index = i;
            foreach (var component in objects[i].Components) component.Index = componentCount++;
        }
    }

    /// <summary>
    /// Reads a file in the running game. A missing image or other asset is only a warning there; any other error throws an exception.
    /// </summary>
    public static ObjectTree Read(Func<ObjectReader, List<ObjectNode>> read)
    {
        var reader = new ObjectReader(GameContent.Instance);
        var roots = read(reader);
        foreach (var missing in reader.MissingAssets) Game.Log.Warning(missing.ToString());
        return reader.Errors.Count == 0 ? new(roots) : throw new SceneFormatException([.. reader.Errors.Distinct()]);
    }

    /// <summary>Creates the objects of a scene that is not open yet.</summary>
    public void Build(Scene scene) => Build(node => new SceneObject(node.Name, scene, node.IsActive), () => { });

    /// <summary>Creates one object with all its descendants, and activates it once all fields are set.</summary>
    /// <param name="makeRoot">Creates the inactive root object from its name.</param>
    /// <param name="setUp">
    /// Called with the root object when its fields are set, before <c>OnCreate</c> and the other callbacks of the components.
    /// </param>
    public SceneObject Build(Func<string, SceneObject> makeRoot, Action<SceneObject>? setUp)
    {
        SceneObject root = null!;
        Build(node => root = makeRoot(node.Name), () => setUp?.Invoke(root));
        root.Active = objects[0].IsActive;
        return root;
    }

    public void Preload()
    {
        foreach (var node in objects)
            foreach (var component in node.Components)
                foreach (var (_, value) in component.Fields) value.Preload();
    }

    private void Build(Func<ObjectNode, SceneObject> makeRoot, Action setUp)
    {
        var tree = new BuiltTree(new SceneObject[objects.Count], new Component[componentCount]);
        foreach (var node in objects)
        {
            var made =
                tree.Objects[node.Index] = node.Parent is { } parent ? new SceneObject(node.Name, tree.Objects[parent.Index], node.IsActive) : makeRoot(node);
            if (node.Layer is not null) made.Layer = Layers.Of(node.Layer);
            node.Placement.Apply(made.Transform);
            // AddAlone doesn't add the components that a class requires, because they are in this list too.
            foreach (var component in node.Components) tree.Components[component.Index] = made.AddAlone(component.Class.Type);
        }
        foreach (var node in objects)
            foreach (var component in node.Components) SetFields(component, tree);
        setUp();
    }

    private static void SetFields(ComponentNode node, BuiltTree tree)
    {
        var component = tree.Components[node.Index];
        foreach (var (member, value) in node.Fields)
            try
            {
                value.Apply(member, component, tree);
            }
            catch (Exception exception)
            {
                Game.Log.Exception(exception, $"setting {member.Name} of {component}");
            }
    }
}
