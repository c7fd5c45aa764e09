namespace Tivane.Engine;

/// <summary>
/// Gives the objects in groups their places, once a frame before drawing, and only where something has changed. Widths come first and
/// heights follow, since the height of a text depends on its width.
/// </summary>
public sealed class Layout
{
    /// <summary>A group inside an object that another group resizes takes a second round; more than a few mean that two fight over a size.</summary>
    private const int MostRounds = 8;

    private readonly List<LayoutNode> nodes = [];
    private readonly List<LayoutNode> marked = [];

    internal bool IsRunning { get; private set; }

    /// <summary>Tells the groups around a component that its natural size has changed.</summary>
    public void Changed(Component source)
    {
        if (source.Object is not { } changed) return;
        changed.Layout?.Mark();
        changed.Parent?.Layout?.Mark();
    }

    /// <summary>Lays out an object with all below it at once, for code that needs the new sizes now.</summary>
    public void Rebuild(SceneObject sceneObject)
    {
        MarkAll(sceneObject);
        Run();
    }

    internal void Run()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            for (var i = 0; i < nodes.Count; i++) nodes[i].MarkIfResized();
            if (marked.Count == 0) return;
            IsRunning = true;
            for (var i = 0; i < marked.Count; i++)
                if (marked[i].IsStale) Game.Guard(marked[i], LayOut);
            // What threw is not tried again until it changes.
            foreach (var node in marked) node.Settle();
            marked.Clear();
            IsRunning = false;
        }
    }

    internal void Await(LayoutNode node) => marked.Add(node);

    internal void Add(LayoutNode node) => nodes.Add(node);

    internal void Remove(LayoutNode node) => nodes.Remove(node);

    private static void LayOut(LayoutNode node)
    {
        while (node.Above is { IsStale: true } above) node = above;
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
