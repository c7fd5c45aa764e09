using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>The masks of all open scenes. A mask inside another one shows only what both cover.</summary>
internal sealed class MaskTree
{
    private readonly List<Node> nodes = [new() { IsTouched = true }];

    /// <summary>Number of the mask that is currently applied to the drawing; 0 for none.</summary>
    private int current;

    /// <summary>Removes all masks. Number 0 stays in the list: it stands for "no mask".</summary>
    public void Clear() => nodes.RemoveRange(1, nodes.Count - 1);

    public int Add(Component mask, int above)
    {
        nodes.Add(new() { Mask = mask, Shape = mask is Mask ? mask.Get<Graphic>() : null, Above = above });
        return nodes.Count - 1;
    }

    /// <summary>Finds the masks that cover a touched point; <see cref="IsTouched"/> then returns the result for each.</summary>
    public void FindTouched(in Matrix4x4 sceneToClip, Vector2 inView)
    {
        var all = CollectionsMarshal.AsSpan(nodes);
        for (var i = 1; i < all.Length; i++)
        {
            ref var node = ref all[i];
            node.IsTouched = all[node.Above].IsTouched && (!node.Mask.IsActive || Covers(node, sceneToClip, inView));
        }
    }

    /// <summary>Whether the mask and all masks above it cover the point of the last <see cref="FindTouched"/> call.</summary>
    public bool IsTouched(int mask) => CollectionsMarshal.AsSpan(nodes)[mask].IsTouched;

    /// <summary>Applies a mask and all masks above it to everything that is drawn from now on. Number 0 removes all masks.</summary>
    public void Enter(int mask, Painter painter)
    {
        if (mask == current) return;
        var all = CollectionsMarshal.AsSpan(nodes);
        // Removes masks that don't apply any more. A mask's number is higher than those of the masks above it, so all with higher numbers than the
        // new one can go.
        while (current > mask) Leave(all, painter);
        if (current < mask)
        {
            Enter(all[mask].Above, painter);
            all[mask].State = Begin(all[mask], painter);
            current = mask;
        }
    }

    private void Leave(Span<Node> all, Painter painter)
    {
        if (all[current].State == MaskState.Clips) painter.Batch.PopClip();
        else if (all[current].State == MaskState.HidesByShape) painter.Batch.PopMask();
        current = all[current].Above;
    }

    private static MaskState Begin(in Node node, Painter painter)
    {
        if (!node.Mask.IsActive) return MaskState.Off;
        var transform = node.Mask.Transform;
        painter.PlaceAt(transform);
        if (node.Shape is null && painter.TryClip(transform.Rect)) return MaskState.Clips;
        painter.BeginShape();
        try
        {
            if (node.Shape is null) painter.Draw(new(transform.Rect, Vector2.Zero, Vector2.One), null, painter.Shade(Color.White));
            else node.Shape.Draw(painter);
        }
        catch (Exception exception)
        {
            node.Mask.Enabled = false;
            Game.Log.Exception(exception, $"drawing the shape of {node.Mask}, which is switched off");
        }
        painter.EndShape();
        return MaskState.HidesByShape;
    }

    private static bool Covers(in Node node, in Matrix4x4 sceneToClip, Vector2 inView)
    {
        var transform = node.Mask.Transform;
        return Projection.TryReach(transform.World * sceneToClip, inView, out var point) && (node.Shape?.Contains(point) ?? transform.Rect.Contains(point));
    }

    private enum MaskState
    {
        Off,
        Clips,
        HidesByShape,
    }

    private struct Node
    {
        public Component Mask;

        /// <summary>The graphic that gives the mask its shape; null for a rectangular mask.</summary>
        public Graphic? Shape;

        public int Above;
        public bool IsTouched;
        public MaskState State;
    }
}
