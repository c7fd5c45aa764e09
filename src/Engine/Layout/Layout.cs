namespace Tivane.Engine;

/// <summary>
/// Sizes and places the objects in layout groups, once a frame before drawing, and only where something has changed. Widths are set before heights,
/// since the height of a wrapped text depends on its width.
/// </summary>
public sealed class Layout
{
    /// <summary>
    /// Most layout passes in a frame. A second pass is normal: it lays out objects that the first one has resized. Many passes mean that two
    /// components keep changing the same size.
    /// </summary>
    private const int MaxPasses = 8;

    private readonly List<LayoutNode> nodes = [];
    private readonly List<LayoutNode> marked = [];

    internal bool IsRunning { get; private set; }

    /// <summary>Schedules a new layout for the object of a component whose natural size has changed, and for the group around that object.</summary>
    public void Changed(Component source)
    {
        if (source.Object is not { } changed) return;
        changed.Layout?.Mark();
        changed.Parent?.Layout?.Mark();
    }

    /// <summary>Lays out an object and everything below it immediately, for callers that need the new sizes before the next drawing.</summary>
    public void Rebuild(SceneObject sceneObject)
    {
        MarkAll(sceneObject);
        Run();
    }

    internal void Run()
    {
        for (var pass = 0; pass < MaxPasses; pass++)
        {
            for (var i = 0; i < nodes.Count; i++) nodes[i].MarkIfResized();
            if (marked.Count == 0) return;
            IsRunning = true;
            for (var i = 0; i < marked.Count; i++)
                if (marked[i].IsStale) Game.Guard(marked[i], LayOut);
            // Nodes whose layout threw an exception count as done too: they are tried again only after their next change.
            foreach (var node in marked) node.MarkDone();
            marked.Clear();
            IsRunning = false;
        }
    }

    internal void Enqueue(LayoutNode node) => marked.Add(node);

    internal void Add(LayoutNode node) => nodes.Add(node);

    internal void Remove(LayoutNode node) => nodes.Remove(node);

    /// <summary>Lays out a node together with its parents that need a new layout too, since their sizes may depend on each other.</summary>
    private static void LayOut(LayoutNode node)
    {
        while (node.Parent is { IsStale: true } above) node = above;
        for (var axis = 0; axis < 2; axis++)
        {
            node.Measure(axis);
            node.Arrange(axis);
        }
    }

    private static void MarkAll(SceneObject at)
    {
        at.Layout?.Mark();
        for (var i = 0; i < at.Children.Count; i++) MarkAll(at.Children[i]);
    }
}
