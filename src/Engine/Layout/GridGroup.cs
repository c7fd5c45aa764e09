using System.Numerics;

namespace Tivane.Engine;

/// <summary>Places children in rows of cells of one size. Without a number of columns or rows, a row takes as many as there is room for.</summary>
public sealed class GridGroup : LayoutGroup
{
    [FromScene] public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);

    [FromScene] public Vector2 Spacing { get; set => Set(ref field, value); }

    [FromScene] public int Columns { get; set => Set(ref field, value); }

    [FromScene] public int Rows { get; set => Set(ref field, value); }

    /// <summary>Fills columns one after the other rather than rows.</summary>
    [FromScene] public bool DownFirst { get; set => Set(ref field, value); }

    /// <summary>A last row that is not full lies in the middle of the others.</summary>
    [FromScene] public bool CentersLast { get; set => Set(ref field, value); }

    internal override LayoutSize MeasureItems(int axis)
    {
        var (columns, rows) = Count();
        var length = LengthOf(axis == 0 ? columns : rows, axis) + PaddingOf(axis);
        // Without fixed columns a grid can be as narrow as one cell.
        return new(axis == 0 && Columns == 0 && Rows == 0 ? MathF.Min(length, CellSize.X + PaddingOf(0)) : length, length, 0);
    }

    protected internal override void Arrange(int axis)
    {
        var (columns, rows) = Count();
        // A row that is not full is still placed as a whole.
        var count = Math.Min(axis == 0 ? columns : rows, Items.Count);
        var free = Transform.Size[axis] - PaddingOf(axis) - LengthOf(count, axis);
        var start = PaddingBefore(axis) + free * Align.ShareBefore(axis);
        var (pitch, last) = (CellSize[axis] + Spacing[axis], (rows - 1) * columns);
        var shift = CentersLast && axis == 0 && !DownFirst ? (count - (Items.Count - last)) * pitch / 2 : 0;
        for (var i = 0; i < Items.Count; i++)
        {
            var column = DownFirst ? i / rows : i % columns;
            var row = DownFirst ? i % rows : i / columns;
            Place(Items[i], axis, start + (axis == 0 ? column : row) * pitch + (i < last ? 0 : shift), CellSize[axis]);
        }
    }

    private (int Columns, int Rows) Count()
    {
        var count = Math.Max(1, Items.Count);
        if (Columns > 0) return (Columns, Divide(count, Columns));
        if (Rows > 0) return (Divide(count, Rows), Rows);
        var pitch = MathF.Max(1, CellSize.X + Spacing.X);
        var fitting = Math.Clamp((int)((Transform.Size.X - PaddingOf(0) + Spacing.X + 0.001f) / pitch), 1, count);
        return (fitting, Divide(count, fitting));
    }

    private float LengthOf(int cells, int axis) => cells * CellSize[axis] + (cells - 1) * Spacing[axis];

    private static int Divide(int count, int by) => (count + by - 1) / by;
}
