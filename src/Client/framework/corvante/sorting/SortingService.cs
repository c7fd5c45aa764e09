using System.Runtime.InteropServices;

namespace QIR.CORVANTE;

/// <summary>
/// Numbers all sortable objects in their drawing order: newer scenes are drawn over older ones and, within a scene, later objects of the tree over
/// earlier ones.
/// </summary>
public sealed class SortingService : SingletonComponent<SortingService>, ILateUpdate
{
    private readonly List<ISortableObject> targets = [];
    private bool dirty;

    public static void RegisterTarget(ISortableObject? target)
    {
        if (!IsValid || target is null) return;
        if (!Instance.targets.Contains(target)) Instance.targets.Add(target);
        Instance.dirty = true;
    }

    /// <summary>Removes an object from sorting. The other objects keep their numbers, because their order stays the same.</summary>
    public static void UnregisterTarget(ISortableObject? target)
    {
        if (IsValid && target is not null) Instance.targets.Remove(target);
    }

    public void LateUpdate()
    {
        if (!dirty) return;
        dirty = false;
        var order = 0;
        foreach (var target in targets.OrderBy(GetDepth, DepthOrder.Instance))
        {
            if (target.SortingOrder != order) target.SortingOrder = order;
            order++;
        }
    }

    /// <summary>
    /// Returns the sort key of an object: the index of its scene, then the sibling index of each object on the path from the root down to it.
    /// </summary>
    private static List<int> GetDepth(ISortableObject target)
    {
        var depth = new List<int>();
        for (var at = target.Transform.Object; at is not null; at = at.Parent) depth.Add(at.SiblingIndex);
        depth.Add(GetSceneIndex(target.Transform.Object.Scene));
        depth.Reverse();
        return depth;
    }

    private static int GetSceneIndex(Scene scene)
    {
        var open = Game.Scenes.Open;
        for (var i = 0; i < open.Count; i++)
            if (open[i] == scene) return i;
        return int.MaxValue;
    }

    private sealed class DepthOrder : IComparer<List<int>>
    {
        public static readonly DepthOrder Instance = new();

        public int Compare(List<int>? one, List<int>? other) => CollectionsMarshal.AsSpan(one).SequenceCompareTo(CollectionsMarshal.AsSpan(other));
    }
}
