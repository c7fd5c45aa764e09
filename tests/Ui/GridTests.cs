/*
 * Checks a scrolling grid that shows many items with a few reused cells. Open builds a window 150
 * wide and 100 high, in which cells of 50 give three columns and two fully visible rows. Whenever
 * the grid fills a cell, the callback notes the item's index in filled and stores it in the cell's
 * angle. Shown reads these angles back, so the tests can compare the items on display with the
 * scroll position.
 */
using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Ui;

public sealed class GridTests : SceneTest
{
    private readonly List<int> filled = [];

    public GridTests() => SceneTypes.Register(typeof(GridVerticalScrollRect).Assembly);

    [Fact]
    public void A_grid_is_as_high_as_all_its_items_and_shows_only_existing_ones()
    {
        var grid = Open(9, 3);
        // Ten items in three columns need four rows, so the content is 4 * 50 = 200 high. Two
        // items leave seven of the nine cells hidden.
        foreach (var (items, rows, shown) in new[] { (20, 7, 9), (9, 3, 9), (10, 4, 9), (2, 1, 2), (0, 0, 0) })
        {
            grid.CreateList(new object[items]);
            Frames();
            Assert.Equal(new { Height = rows * 50f, Shown = shown }, new { Height = grid.ScrollRect.Content.Size.Y, Shown = Shown(grid).Count });
        }
    }

    [Fact]
    public void Grid_rows_are_reused_at_different_positions_when_scrolling_down_and_up()
    {
        var grid = Open(12, 3);
        grid.CreateList(new object[1000]);
        MoveTo(grid, 100);
        Assert.Equal(Enumerable.Range(0, 12), Shown(grid));
        MoveTo(grid, 101);
        Assert.Equal(Enumerable.Range(3, 12), Shown(grid));
        // Rows 1 to 4 still cover the window from 51 to 151, so no cell changes. At 49, row 0
        // comes into sight and the cells of row 4 have to move there.
        MoveTo(grid, 51);
        Assert.Equal(Enumerable.Range(3, 12), Shown(grid));
        MoveTo(grid, 49);
        Assert.Equal(Enumerable.Range(0, 12), Shown(grid));
        // Pulled down beyond its top, the grid has no items above the first row.
        MoveTo(grid, -20);
        Assert.Equal(Enumerable.Range(0, 9), Shown(grid));
    }

    [Fact]
    public void After_a_jump_a_grid_fills_each_cell_at_most_once_and_covers_its_visible_part()
    {
        var grid = Open(12, 3);
        grid.CreateList(new object[1000]);
        foreach (var place in new[] { 0.5f, 1, 0, 0.7f })
        {
            filled.Clear();
            grid.ScrollRect.VerticalPosition = place;
            Frames();
            Assert.InRange(filled.Count, 1, 12);
            var (shown, top) = (Shown(grid), -grid.AnchoredPosition);
            // With top at 120, the first visible row is 2 and its first item 6; the window ends at
            // 220, within the fifth row, so the last item is 5 * 3 - 1 = 14.
            var (first, last) = ((int)(top / 50) * 3, Math.Min(1000, (int)MathF.Ceiling((top + 100) / 50) * 3) - 1);
            Assert.True(shown[0] <= first && shown[^1] >= last, $"At {place} the grid shows {shown[0]} to {shown[^1]}, not {first} to {last}.");
        }
    }

    [Fact]
    public void A_grid_filled_again_keeps_its_scroll_position_if_it_is_long_enough()
    {
        var grid = Open(12, 3);
        grid.CreateList(new object[300]);
        MoveTo(grid, 2000);
        var shown = Shown(grid);
        // 299 items fill 100 rows, as 300 do, so the height stays the same.
        grid.CreateList(new object[299]);
        Assert.Equal(new { Top = 2000f, Shown = shown.Count }, new { Top = -grid.AnchoredPosition, Shown = Shown(grid).Count });
        Assert.Equal(shown, Shown(grid));
        // 30 items make 10 rows with a height of 500, and the window takes 100 of it, so the
        // position is cut from 2000 to 400.
        grid.CreateList(new object[30]);
        Assert.Equal(400, -grid.AnchoredPosition);
        Assert.Contains(29, Shown(grid));
    }

    [Fact]
    public void A_grid_with_cells_without_a_size_keeps_showing_them()
    {
        // With a height of 0, a scroll position can't be divided by the row height to find the
        // first row.
        var grid = Open(12, 3, 0);
        grid.CreateList(new object[300]);
        MoveTo(grid, 500);
        Assert.Equal(12, Shown(grid).Count);
    }

    /// <summary>
    /// Sorted, because reuse leaves the cells out of order among the children.
    /// </summary>
    private static List<int> Shown(GridVerticalScrollRect grid) =>
        [.. grid.ScrollRect.Content.Object.Children.Where(cell => cell.Active).Select(cell => (int)cell.Transform.Angles.X).Order()];

    /// <summary>
    /// Calls LateUpdate directly instead of running a frame, so the grid sees exactly this
    /// position, even one beyond its top.
    /// </summary>
    private void MoveTo(GridVerticalScrollRect grid, float place)
    {
        grid.ScrollRect.Content.Position = grid.ScrollRect.Content.Position with { Y = place };
        grid.LateUpdate();
    }

    private GridVerticalScrollRect Open(int cells, int columns, float size = 50)
    {
        var grid = Open($"""
            <Object name="Grid" size="150 100"><ScrollView content="#Items" />
              <GridVerticalScrollRect itemPrototype="#Cell" instantateItemCount="{cells}" contraintCount="{columns}" />
              <Object name="Items" anchor="stretch top"><Object name="Cell" anchor="top left" size="{size} {size}" /></Object>
            </Object>
            """).Get<GridVerticalScrollRect>()!;
        grid.OnItemShown = (index, cell) =>
        {
            filled.Add(index);
            // The angle stores the item's index, which Shown() reads.
            cell.Transform.Angles = new Vector3(index, 0, 0);
        };
        return grid;
    }
}
