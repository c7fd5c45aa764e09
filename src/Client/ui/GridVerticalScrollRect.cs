using System.Numerics;

namespace Tivane;

/// <summary>
/// A long list of items in columns, shown by a few cells: rows that leave one edge come back at the other with their new items. It stands on the
/// object of a vertical scroll view. There must be three more rows of cells than can be seen in full.
/// </summary>
[UpdateOrder(1)] // After the scroll view, or a jump would be seen empty for a frame.
public sealed class GridVerticalScrollRect : Component, ILateUpdate
{
    /// <summary>Copied for each cell. Its size is the distance from cell to cell, its anchor the content's upper left corner.</summary>
    [FromScene] private Transform itemPrototype = null!;

    /// <summary>How many cells there are.</summary>
    [FromScene] private int instantateItemCount = 9;

    /// <summary>How many columns.</summary>
    [FromScene] private int contraintCount = 9;

    private readonly LinkedList<Transform> itemList = [];
    private ScrollView? scrollRect;
    private int max;
    private float diffPreFramePosition;
    private int currentItemNo;

    /// <summary>Fills a cell with an item. Called for those that are there, whenever another cell shows them.</summary>
    public OnItemPositionChange? OnItemShown { get; set; }

    public Transform RectTransform => Transform;

    public ScrollView ScrollRect => scrollRect ??= Get<ScrollView>() ?? throw new InvalidOperationException($"{this} needs a ScrollView beside it.");

    /// <summary>0 at the top, and falling as the list goes down.</summary>
    public float AnchoredPosition => -ScrollRect.Content.Position.Y;

    public float ItemScaleX => itemPrototype.Size.X;

    public float ItemScaleY => itemPrototype.Size.Y;

    private int Columns => Math.Max(1, contraintCount);

    /// <summary>Shows a list anew. One that was scrolled stays where it is, as far as it still reaches.</summary>
    /// <param name="models">Only their number counts.</param>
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

    /// <summary>Hides a cell that has no item to show.</summary>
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
        // Two rows later down than up, so that none goes to and fro at an edge.
        for (; AnchoredPosition - diffPreFramePosition < -2 * ItemScaleY; diffPreFramePosition -= ItemScaleY) currentItemNo += Columns;
        for (; AnchoredPosition - diffPreFramePosition > 0; diffPreFramePosition += ItemScaleY) currentItemNo -= Columns;
        // However far the list has jumped, each cell is filled once.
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
