using System.Numerics;

namespace Tivane.Engine;

/// <summary>Layout state of an object that has a layout group or size fitters: these components, and whether the object needs a new layout.</summary>
internal sealed class LayoutNode(SceneObject owner)
{
    private readonly List<SizeFitter> fitters = [];

    /// <summary>Version of the transform (see <see cref="Transform.Version"/>) and size of the object after its last layout.</summary>
    private int seenVersion;
    private Vector2 seenSize;

    public LayoutGroup? Group { get; private set; }

    public bool IsEmpty => Group is null && fitters.Count == 0;

    /// <summary>Layout state of the parent object. The parent's layout may depend on the size of this object.</summary>
    public LayoutNode? Parent => owner.Parent?.Layout;

    public bool IsStale { get; private set; }

    public void Add(LayoutController controller)
    {
        if (controller is LayoutGroup group) Group = group;
        else fitters.Add((SizeFitter)controller);
    }

    public void Remove(LayoutController controller)
    {
        if (Group == controller) Group = null;
        else if (controller is SizeFitter fitter) fitters.Remove(fitter);
    }

    /// <summary>
    /// Schedules a new layout of this object and of its parents before the next drawing. Ignores changes that the layout itself makes: objects that
    /// it has resized are found by <see cref="MarkIfResized"/> in the next pass.
    /// </summary>
    public void Mark()
    {
        if (Game.Layout.IsRunning) return;
        for (var node = this; node is { IsStale: false }; node = node.Parent) node.MarkStale();
    }

    /// <summary>
    /// Schedules a new layout if the object's size has changed since the last one. Polled each frame, because a resized parent changes the size of
    /// stretched objects without notifying them.
    /// </summary>
    public void MarkIfResized()
    {
        if (owner.Transform.Version == seenVersion) return;
        seenVersion = owner.Transform.Version;
        if (owner.Transform.Size != seenSize) Mark();
    }

    /// <summary>Called when the parent's layout group has changed the object's size: the object is then laid out in the same pass.</summary>
    public void OnResizedByGroup()
    {
        if (!IsStale) MarkStale();
    }

    /// <summary>Measures the layout groups below this object and then its own, and sets the object's size by its fitters.</summary>
    public void Measure(int axis)
    {
        if (!IsStale) return;
        for (var i = 0; i < owner.Children.Count; i++) owner.Children[i].Layout?.Measure(axis);
        Group?.Measure(axis);
        foreach (var fitter in fitters) fitter.Fit(axis);
    }

    /// <summary>Places the children of this object, then the children of the objects below it.</summary>
    public void Arrange(int axis)
    {
        if (!IsStale) return;
        Group?.Arrange(axis);
        for (var i = 0; i < owner.Children.Count; i++) owner.Children[i].Layout?.Arrange(axis);
        if (axis == 1) MarkDone();
    }

    public void MarkDone()
    {
        IsStale = false;
        seenSize = owner.Transform.Size;
        seenVersion = owner.Transform.Version;
    }

    public override string ToString() => $"the layout of {owner.PathInScene}";

    private void MarkStale()
    {
        IsStale = true;
        Game.Layout.Enqueue(this);
    }
}
