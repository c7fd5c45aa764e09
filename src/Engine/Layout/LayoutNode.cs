using System.Numerics;

namespace Tivane.Engine;

/// <summary>An object that is sized by its content or places its children, and whether that is still up to date.</summary>
internal sealed class LayoutNode(SceneObject owner)
{
    private readonly List<SizeFitter> fitters = [];
    private int seenVersion;
    private Vector2 seenSize;

    public LayoutGroup? Group { get; private set; }

    public bool IsEmpty => Group is null && fitters.Count == 0;

    /// <summary>The one that this one's size may change.</summary>
    public LayoutNode? Above => owner.Parent?.Layout;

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

    /// <summary>Has it laid out before the next drawing, with those above.</summary>
    public void Mark()
    {
        if (Game.Layout.IsRunning) return;
        for (var node = this; node is { IsStale: false }; node = node.Above) node.AwaitLayout();
    }

    /// <summary>A size may follow from anything above, so it is looked at rather than reported.</summary>
    public void MarkIfResized()
    {
        if (owner.Transform.Version == seenVersion) return;
        seenVersion = owner.Transform.Version;
        if (owner.Transform.Size != seenSize) Mark();
    }

    public void OnResizedByGroup()
    {
        if (!IsStale) AwaitLayout();
    }

    /// <summary>Finds out what it wishes for, inner ones first, and fits its own size.</summary>
    public void Measure(int axis)
    {
        if (!IsStale) return;
        for (var i = 0; i < owner.Children.Count; i++) owner.Children[i].Layout?.Measure(axis);
        Group?.Measure(axis);
        foreach (var fitter in fitters) fitter.Fit(axis);
    }

    /// <summary>Places its children, outer ones first.</summary>
    public void Arrange(int axis)
    {
        if (!IsStale) return;
        Group?.Arrange(axis);
        for (var i = 0; i < owner.Children.Count; i++) owner.Children[i].Layout?.Arrange(axis);
        if (axis == 1) Settle();
    }

    public void Settle()
    {
        IsStale = false;
        seenSize = owner.Transform.Size;
        seenVersion = owner.Transform.Version;
    }

    public override string ToString() => $"the layout of {owner.PathInScene}";

    private void AwaitLayout()
    {
        IsStale = true;
        Game.Layout.Await(this);
    }
}
