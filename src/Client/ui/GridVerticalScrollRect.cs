using System.Numerics;

namespace Tivane;

/// <summary>
/// A long list of items in columns that needs only a few cells: rows that scroll out at one edge are reused at the other edge for the next items. It
/// belongs on the object of a vertical scroll view and needs three rows of cells more than are fully visible.
/// </summary>
[UpdateOrder(1)] // Runs after the scroll view, so that a jump to another position never shows an area without cells for a frame.
public sealed class GridVerticalScrollRect : Component, ILateUpdate
{
    /// <summary>
    /// The cell template, which is cloned for each cell. Its size is the distance between cells; its anchor has to be the content's upper left
    /// corner.
    /// </summary>
    [FromScene] private Transform itemPrototype = null!;

    /// <summary>The number of cells.</summary>
    [FromScene] private int instantateItemCount = 9;

    /// <summary>The number of columns.</summary>
    [FromScene] private int contraintCount = 9;

    private readonly LinkedList<Transform> itemList = [];
    private ScrollView? scrollRect;

    /// <summary>The number of items.</summary>
    private int max;

    /// <summary>The scroll position at which the first row of cells is at the upper edge.</summary>
    private float diffPreFramePosition;

    /// <summary>The index of the item in the first cell.</summary>
    private int currentItemNo;

    /// <summary>Fills a cell with an item. Called for every cell whenever it is assigned another item that exists.</summary>
    public OnItemPositionChange? OnItemShown { get; set; }

    public Transform RectTransform => Transform;

    public ScrollView ScrollRect => scrollRect ??= Get<ScrollView>() ?? throw new InvalidOperationException($"{this} needs a ScrollView beside it.");

    /// <summary>The scroll position: 0 at the top, negative further down.</summary>
    public float AnchoredPosition => -ScrollRect.Content.Position.Y;

    public float ItemScaleX => itemPrototype.Size.X;

    public float ItemScaleY => itemPrototype.Size.Y;

    private int Columns => Math.Max(1, contraintCount);

    /// <summary>Creates the cells and fills them. The scroll position is kept if the new list is still long enough.</summary>
    /// <param name="models">The items. Only their number is used; <see cref="OnItemShown"/> gets their indices.</param>
    public void CreateList(IReadOnlyCollection<object> models)
    {
        max = models.Count;
        (currentItemNo, diffPreFramePosition) = (0, 0);
        itemPrototype.Object.Active = false;
        DestoryList();
        for (var i = 0; i < instantateItemCount; i++)
        {
            var cell = itemPrototype.Object.Clone(ScrollRect.Content.Object);
            cell.Name = $"{i}";
            itemList.AddLast(cell.Transform);
            Show(i, cell.Transform);
        }
        OnPostSetupItems();
        ScrollRect.VerticalPosition = Math.Clamp(ScrollRect.VerticalPosition, 0, 1);
        LateUpdate();
    }

    public void DestoryList()
    {
        var content = ScrollRect.Content.Object;
        for (var i = content.Children.Count - 1; i >= 0; i--)
            if (content.Children[i] != itemPrototype.Object) content.Children[i].Destroy();
        itemList.Clear();
    }

    /// <summary>Fills a cell with the item of the given index, or hides the cell if there is no such item.</summary>
    public void OnUpdateItem(int itemCount, SceneObject obj)
    {
        obj.Active = itemCount >= 0 && itemCount < max;
        if (obj.Active) OnItemShown?.Invoke(itemCount, obj);
    }

    public void OnPostSetupItems() => ScrollRect.Content.Size = ScrollRect.Content.Size with { Y = ItemScaleY * ((max + Columns - 1) / Columns) };

    public void LateUpdate()
    {
        if (itemList.Count == 0 || ItemScaleY <= 0) return;
        var before = currentItemNo;
        // A row moves from the top to the bottom only after two rows have scrolled out, but back to the top at once. This hysteresis keeps rows from
        // moving back and forth at an edge.
        for (; AnchoredPosition - diffPreFramePosition < -2 * ItemScaleY; diffPreFramePosition -= ItemScaleY) currentItemNo += Columns;
        for (; AnchoredPosition - diffPreFramePosition > 0; diffPreFramePosition += ItemScaleY) currentItemNo -= Columns;
        // After a jump over many rows, each cell is filled only once, with its final item.
        for (var item = Math.Max(before, currentItemNo - itemList.Count) + itemList.Count; item < currentItemNo + itemList.Count; item++)
        {
            var cell = itemList.First!;
            itemList.RemoveFirst();
            itemList.AddLast(cell);
            Show(item, cell.Value);
        }
        for (var item = Math.Min(before, currentItemNo + itemList.Count) - 1; item >= currentItemNo; item--)
        {
            var cell = itemList.Last!;
            itemList.RemoveLast();
            itemList.AddFirst(cell);
            Show(item, cell.Value);
        }
    }

    private void Show(int item, Transform cell)
    {
        cell.Position = new(ItemScaleX * (item % Columns), -ItemScaleY * (item / Columns), 0);
        OnUpdateItem(item, cell.Object);
    }
}
