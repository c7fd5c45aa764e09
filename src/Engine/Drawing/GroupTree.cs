using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>The canvas groups of all open scenes, with the alpha and the touch setting that result from each group and those above it.</summary>
internal sealed class GroupTree
{
    private struct Node
    {
        public CanvasGroup Group;
        public int Above;
        public float Alpha;
        public bool TakesTouches;
    }

    private readonly List<Node> nodes = [new() { Alpha = 1, TakesTouches = true }];

    /// <summary>Removes all groups. Number 0 stays in the list: it stands for "no group".</summary>
    public void Clear() => nodes.RemoveRange(1, nodes.Count - 1);

    public int Add(CanvasGroup group, int above)
    {
        nodes.Add(new() { Group = group, Above = above });
        return nodes.Count - 1;
    }

    public float AlphaOf(int group) => CollectionsMarshal.AsSpan(nodes)[group].Alpha;

    public bool TakesTouches(int group) => CollectionsMarshal.AsSpan(nodes)[group].TakesTouches;

    /// <summary>
    /// Reads the current values of all groups, because animations may have changed them. A group's number is higher than those of the groups above
    /// it, so one pass is enough.
    /// </summary>
    public void Update()
    {
        var all = CollectionsMarshal.AsSpan(nodes);
        for (var i = 1; i < all.Length; i++)
        {
            ref var node = ref all[i];
            var (alpha, takesTouches) =
                node.Group is { Enabled: true, IgnoresParents: true } ? (1, true) : (all[node.Above].Alpha, all[node.Above].TakesTouches);
            node.Alpha = node.Group.Enabled ? alpha * Math.Clamp(node.Group.Alpha, 0, 1) : alpha;
            node.TakesTouches = takesTouches && (!node.Group.Enabled || node.Group.BlocksTouches);
        }
    }
}
