using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>The items that one camera draws, sorted from back to front.</summary>
internal sealed class CameraView
{
    private readonly List<Entry> entries = [];

    /// <summary>Null for the view with the canvases that are drawn on the screen without a camera.</summary>
    public Camera? Camera { get; private set; }

    /// <summary>Transforms points of the scene to clip space. Updated by <see cref="Sort"/>.</summary>
    public Matrix4x4 ToClip { get; private set; }

    public int Count => entries.Count;

    /// <summary>Returns the index in <see cref="DrawList.Items"/> of the item at a place in the drawing order.</summary>
    public int this[int place] => entries[place].Item;

    public void Begin(Camera? camera)
    {
        Camera = camera;
        entries.Clear();
    }

    /// <param name="index">Index of the item in <see cref="DrawList.Items"/>.</param>
    public void Add(int index, in DrawItem item)
    {
        if (Camera is null || (Camera.Mask & item.Layer) != 0) entries.Add(new(item.Order, index));
    }

    /// <summary>
    /// Updates <see cref="ToClip"/> and sorts the items from back to front. In most frames they are still in order, which a comparison of neighbours
    /// shows.
    /// </summary>
    public void Sort(ReadOnlySpan<DrawItem> items)
    {
        ToClip = Camera?.ToClip ?? Game.Screen.ToClip;
        var all = CollectionsMarshal.AsSpan(entries);
        if (Camera is not null) MeasureDistances(all, items, Vector3.TransformNormal(Vector3.UnitZ, Camera.Transform.World));
        for (var i = 1; i < all.Length; i++)
        {
            if (!Entry.AreInOrder(all[i - 1], all[i]))
            {
                all.Sort();
                return;
            }
        }
    }

    private static void MeasureDistances(Span<Entry> all, ReadOnlySpan<DrawItem> items, Vector3 forward)
    {
        Transform? place = null;
        var distance = 0f;
        foreach (ref var entry in all)
        {
            if (items[entry.Item].SortTransform is var next && next != place)
            {
                place = next;
                distance = Vector3.Dot(place.World.Translation, forward);
            }
            entry.Distance = distance;
        }
    }

    private struct Entry(long order, int item) : IComparable<Entry>
    {
        public readonly long Order = order;
        public readonly int Item = item;
        public float Distance;

        /// <summary>
        /// Compares the drawing orders first, then the distances from the camera (far ones are drawn first), then the places in the scene tree.
        /// </summary>
        public static bool AreInOrder(in Entry first, in Entry second) => first.Order < second.Order
            || first.Order == second.Order && (first.Distance > second.Distance || first.Distance == second.Distance && first.Item < second.Item);

        public readonly int CompareTo(Entry other) => AreInOrder(this, other) ? -1 : AreInOrder(other, this) ? 1 : 0;
    }
}
