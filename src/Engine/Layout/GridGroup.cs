using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Places children in a grid of equal cells. If neither Columns nor Rows is set, each row has as many cells as fit into the group's width.
/// </summary>
public sealed class GridGroup : LayoutGroup
{
    [FromScene] public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);

    [FromScene] public Vector2 Spacing { get; set => Set(ref field, value); }

    [FromScene] public int Columns { get; set => Set(ref field, value); }

    [FromScene] public int Rows { get; set => Set(ref field, value); }

    /// <summary>Whether the grid is filled column by column instead of row by row.</summary>
    [FromScene] public bool DownFirst { get; set => Set(ref field, value); }

    /// <summary>Whether the children of an incomplete last row are centred. Has no effect with <see cref="DownFirst"/>.</summary>
    [FromScene] public bool CentersLast { get; set => Set(ref field, value); }

    internal override LayoutSize MeasureItems(int axis)
    {
        var (columns, rows) = Count();
        var length = LengthOf(axis == 0 ? columns : rows, axis) + PaddingOf(axis);
        // Without a fixed number of columns or rows, the minimum width is that of a single cell.
        return new(axis == 0 && Columns == 0 && Rows == 0 ? MathF.Min(length, CellSize.X + PaddingOf(0)) : length, length, 0);
    }

    protected internal override void Arrange(int axis)
    {
        var (columns, rows) = Count();
        // With fewer children than columns (or rows), only the cells in use are aligned inside the group.
        var count = Math.Min(axis == 0 ? columns : rows, Items.Count);
        var free = Transform.Size[axis] - PaddingOf(axis) - LengthOf(count, axis);
        var start = PaddingBefore(axis) + free * Align.ShareBefore(axis);
        var (pitch, lastRowStart) = (CellSize[axis] + Spacing[axis], (rows - 1) * columns);
        var shift = CentersLast && axis == 0 && !DownFirst ? (count - (Items.Count - lastRowStart)) * pitch / 2 : 0;
        for (var i = 0; i < Items.Count; i++)
        {
            var column = DownFirst ? i / rows : i % columns;
            var row = DownFirst ? i % rows : i / columns;
            Place(Items[i], axis, start + (axis == 0 ? column : row) * pitch + (i < lastRowStart ? 0 : shift), CellSize[axis]);
        }
    }

    private (int Columns, int Rows) Count()
    {
        var count = Math.Max(1, Items.Count);
        if (Columns > 0) return (Columns, DivideRoundingUp(count, Columns));
        if (Rows > 0) return (DivideRoundingUp(count, Rows), Rows);
        var pitch = MathF.Max(1, CellSize.X + Spacing.X);
        var fitting = Math.Clamp((int)((Transform.Size.X - PaddingOf(0) + Spacing.X + 0.001f) / pitch), 1, count);
        return (fitting, DivideRoundingUp(count, fitting));
    }

    private float LengthOf(int cells, int axis) => cells * CellSize[axis] + (cells - 1) * Spacing[axis];

    private static int DivideRoundingUp(int count, int by) => (count + by - 1) / by;
}
