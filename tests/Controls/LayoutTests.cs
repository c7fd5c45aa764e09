/*
 * Checks how layout groups, content fitters and aspect keepers size and place objects. Tests
 * typically build a small scene with AddGroup and AddItem, set properties, let layout run through
 * Frames or directly through Loop.Layout, and then compare boxes or sizes with numbers worked out
 * by hand. BoxOf measures a box from its parent's upper left corner, so expected values read left
 * to right and top to bottom. Item stands for content with a wish for its size, which the groups
 * and fitters query during layout.
 */
using System.Numerics;

namespace Tivane.Tests.Controls;

public sealed class LayoutTests : ControlTest
{
    /// <summary>
    /// A case holds a name, a change to a 400 wide group and the expected x:width pairs of children
    /// that are 100, 50 and 30 wide and prefer 60, 80 and 0. Padded at the right, the line ends at
    /// 400 - 15 = 385 and so starts at 385 - 180 = 205. Spread shares the spare 220 as 73.3 per
    /// child, which moves the second to 173.3. Controlled and expanded starts from the preferred
    /// widths and shares the spare 260 as 86.7 per child.
    /// </summary>
    public static readonly TheoryData<string, Action<HorizontalGroup>, string> Lines = new()
    {
        { "as they are", group => { }, "0:100 100:50 150:30" },
        { "spaced", group => group.Spacing = 10, "0:100 110:50 170:30" },
        { "overlapping", group => group.Spacing = -20, "0:100 80:50 110:30" },
        { "padded, at the right", group => (group.Padding, group.Align) = (new(5, 0, 15, 0), Align.Right), "205:100 305:50 355:30" },
        { "centred", group => group.Align = Align.Center, "110:100 210:50 260:30" },
        { "reversed", group => group.Reverse = true, "0:30 30:50 80:100" },
        { "spread", group => group.ExpandWidth = true, "0:100 173.3:50 296.7:30" },
        { "controlled", group => group.ControlWidth = true, "0:60 60:80 140:0" },
        { "controlled and expanded", group => (group.ControlWidth, group.ExpandWidth) = (true, true), "0:146.7 146.7:166.7 313.3:86.7" },
    };

    [Theory]
    [MemberData(nameof(Lines))]
    public void A_horizontal_group_places_its_children_by_its_settings(string name, Action<HorizontalGroup> setUp, string expected)
    {
        var line = AddGroup<HorizontalGroup>(new(400, 100));
        AddItem(line, 100, 20, preferred: 60);
        AddItem(line, 50, 20, preferred: 80);
        AddItem(line, 30, 20).Object.Active = true;
        // This child and the next must take no room. If the inactive 500 or the ignored 70
        // counted, the centred and spread cases would shift.
        AddItem(line, 500, 20).Object.Active = false;
        AddItem(line, 70, 20).Object.Add<LayoutElement>().IgnoreLayout = true;
        setUp(line);
        Frames();
        // The name is compared with itself so that a failure shows which case broke. Take comes
        // before the sorting: it drops the last two children by sibling order, and sorting by x
        // then lets the reversed case list its children from left to right.
        Assert.Equal((name, expected),
            (name, string.Join(' ',
                line.Object.Children.Take(3).OrderBy(child => BoxOf(child).X).Select(child => $"{BoxOf(child).X:0.#}:{BoxOf(child).Width:0.#}"))));
    }

    [Fact]
    public void A_vertical_group_shrinks_children_to_their_minimum_and_gives_spare_height_to_flexible_ones()
    {
        var column = AddGroup<VerticalGroup>(new(100, 300));
        (column.ControlHeight, column.ControlWidth, column.Align) = (true, true, Align.Center);
        // Item supplies the preferred 100 of both children, and the LayoutElement beside it adds
        // the minimum and flexible heights.
        var first = AddItem(column, 10, 10, preferred: 100).Object.Add<LayoutElement>();
        var second = AddItem(column, 10, 10, preferred: 100).Object.Add<LayoutElement>();
        (first.MinHeight, first.FlexibleHeight, second.FlexibleHeight) = (60, 1, 3);
        Frames();
        // The preferred heights use 200 of the 300, and the spare 100 is split 1:3 into 25 and 75.
        Assert.Equal([new(0, 0, 100, 125), new(0, 125, 100, 175)], Boxes(column));
        column.Transform.Size = new(80, 130);
        Frames();
        // 130 is halfway between the minimum total of 60 + 0 and the preferred total of 200, so
        // both children get half of their own range: 60 + 40 / 2 = 80 and 100 / 2 = 50.
        Assert.Equal([new(0, 0, 80, 80), new(0, 80, 80, 50)], Boxes(column));
        // Children that are too high for the group begin at its upper side, whatever its alignment.
        column.ControlHeight = false;
        // The children keep their heights of 80 and 50, which makes 130. Centred in 100, the first
        // would lie at -15.
        column.Transform.Size = new(80, 100);
        Frames();
        Assert.Equal([0, 80], Boxes(column).Select(box => box.Y));
    }

    [Fact]
    public void A_grid_fills_its_columns_or_rows()
    {
        var grid = AddGroup<GridGroup>(new(340, 400));
        (grid.CellSize, grid.Spacing) = (new(100, 50), new(10, -5));
        for (var i = 0; i < 5; i++) AddItem(grid, 1, 1);
        Frames();
        // Three cells with two gaps need 320 of the 340, so the fourth cell wraps. The negative
        // spacing makes a row begin 50 - 5 = 45 below the one before.
        Assert.Equal([new(0, 0), new(110, 0), new(220, 0), new(0, 45), new(110, 45)], Boxes(grid).Select(box => box.Min));
        Assert.All(Boxes(grid), box => Assert.Equal(grid.CellSize, box.Size));
        grid.Columns = 2;
        Frames();
        Assert.Equal(new(0, 90), Boxes(grid)[4].Min);
        grid.CentersLast = true;
        Frames();
        // The fifth cell is alone in a row that is two cells, or 210, wide: (210 - 100) / 2 = 55.
        Assert.Equal([new(110, 45), new(55, 90)], Boxes(grid).Skip(3).Select(box => box.Min));
        (grid.Columns, grid.Rows, grid.DownFirst) = (0, 2, true);
        Frames();
        Assert.Equal([new(0, 0), new(0, 45), new(110, 0), new(110, 45), new(220, 0)], Boxes(grid).Select(box => box.Min));
        (grid.Columns, grid.Rows, grid.DownFirst, grid.Align) = (7, 0, false, Align.Center);
        grid.Transform.Size = new(740, 50);
        Frames();
        // Centring counts the five columns in use, not the seven allowed: (740 - 540) / 2 = 100.
        Assert.Equal(new(100, 0), Boxes(grid)[0].Min);
    }

    [Fact]
    public void Layout_determines_widths_before_heights_and_inner_sizes_before_outer_ones()
    {
        var outer = AddGroup<VerticalGroup>(new(200, 0));
        outer.ControlWidth = true;
        outer.Spacing = 10;
        outer.Object.Add<ContentFitter>().Vertical = FitMode.Preferred;
        var text = AddItem(outer, 10, 0);
        text.Area = 6000;
        text.Object.Add<LayoutElement>().FlexibleWidth = 1;
        text.Object.Add<ContentFitter>().Vertical = FitMode.Preferred;
        AddItem(outer, 50, 40);
        Frames();
        // The text is first widened to 200, which makes it 6000 / 200 = 30 high, and the outer
        // height follows as 30 + 10 + 40. Any other order would use a width or height that is out
        // of date.
        Assert.Equal(new { TextSize = new Vector2(200, 30), OuterHeight = 80f }, new { TextSize = text.Transform.Size, OuterHeight = outer.Transform.Size.Y });
        outer.Transform.Size = new(100, 0);
        Frames();
        Assert.Equal(new { TextSize = new Vector2(100, 60), OuterHeight = 110f }, new { TextSize = text.Transform.Size, OuterHeight = outer.Transform.Size.Y });
        text.Area = 2000;
        // Area is a plain field, so the layout has to be told of the change. Rebuild then works
        // without a frame, and though it is given the text, it has to reach the outer group too:
        // 20 + 10 + 40 = 70.
        Loop.Layout.Changed(text);
        Loop.Layout.Rebuild(text.Object);
        Assert.Equal(new { TextHeight = 20f, OuterHeight = 70f }, new { TextHeight = text.Transform.Size.Y, OuterHeight = outer.Transform.Size.Y });
    }

    [Fact]
    public void A_layout_group_adapts_in_the_same_frame_when_its_parent_is_resized()
    {
        var outer = AddGroup<HorizontalGroup>(new(400, 100));
        (outer.ControlWidth, outer.ExpandWidth) = (true, true);
        var plain = AddItem(outer, 10, 100);
        // The inner group hangs below a plain object and gets its width by stretching, so the
        // resize reaches it through the transform and not from the outer group directly.
        var inner = new SceneObject("Inner", plain.Object).Add<HorizontalGroup>();
        inner.Transform.Stretch();
        inner.Align = Align.Right;
        var item = AddItem(inner, 50, 20);
        Frames();
        Assert.Equal(350, BoxOf(item.Object).X);
        outer.Transform.Size = new(300, 100);
        Frames();
        // The item's right edge must follow the new width within the single frame: 300 - 50 = 250.
        Assert.Equal(250, BoxOf(item.Object).X);
    }

    [Fact]
    public void An_object_removed_from_a_layout_group_returns_to_its_preferred_size()
    {
        var root = new SceneObject("Root", Scene);
        var grid = new SceneObject("Grid", root);
        grid.Add<GridGroup>(it => it.CellSize = new(300));
        var item = new SceneObject("Item", grid);
        item.Add<LayoutElement>(it => it.PreferredHeight = 50);
        item.Add<ContentFitter>(it => it.Vertical = FitMode.Preferred);
        Frames();
        // Inside the grid the cell size wins over the object's own fitter.
        Assert.Equal(300, item.Transform.Size.Y);
        item.SetParent(root);
        Frames();
        Assert.Equal(50, item.Transform.Size.Y);
    }

    [Fact]
    public void A_layout_group_repositions_its_children_only_after_a_layout_change()
    {
        var line = AddGroup<HorizontalGroup>(new(400, 100));
        var item = AddItem(line, 100, 100);
        var other = AddItem(line, 50, 100);
        Frames();
        item.Transform.Position += new Vector3(-30, 0, 0);
        // Moving a child by hand does not count as a layout change, so the offset has to survive
        // these frames.
        Frames(2);
        Assert.Equal(-30, BoxOf(item.Object).X);
        Loop.Layout.Rebuild(line.Object);
        Assert.Equal(0, BoxOf(item.Object).X);
        other.Object.SiblingIndex = 0;
        Frames();
        Assert.Equal(50, BoxOf(item.Object).X);
        other.Transform.Size = new(-10, 100);
        Frames();
        // A negative width is used as it is and pulls the next child to the left.
        Assert.Equal(-10, BoxOf(item.Object).X);
        other.Object.Destroy();
        Frames();
        Assert.Equal(0, BoxOf(item.Object).X);
    }

    [Theory]
    [InlineData(AspectMode.Height, 300, 150)]
    [InlineData(AspectMode.Width, 100, 50)]
    [InlineData(AspectMode.Inside, 400, 200)]
    [InlineData(AspectMode.Cover, 600, 300)]
    public void An_aspect_keeper_keeps_the_proportions_in_every_mode(AspectMode mode, float width, float height)
    {
        // The ratio is width to height, and the mode names the side that is computed: Height keeps
        // the width of 300 and yields 150. Inside takes the largest 2:1 box that fits in 400 by
        // 300, and Cover the smallest that fills it.
        var parent = AddPane("Parent", width: 400, height: 300);
        var keeper = AddPane(parent.Object, "Child", width: 300, height: 50).Object.Add<AspectKeeper>();
        (keeper.Ratio, keeper.Mode) = (2, mode);
        Frames();
        Assert.Equal(new(width, height), keeper.Transform.Size);
        if (mode is not AspectMode.Inside) return;
        parent.Transform.Size = new(100, 300);
        Frames();
        Assert.Equal(new(100, 50), keeper.Transform.Size);
    }

    [Fact]
    public void Repeated_layout_allocates_no_memory()
    {
        var list = AddGroup<VerticalGroup>(new(400, 0));
        list.Object.Add<ContentFitter>().Vertical = FitMode.Preferred;
        for (var i = 0; i < 1000; i++) AddItem(list, 100, 20).Object.Add<HorizontalGroup>();
        // Run the layout before measuring, so that the cost of building 1000 nested groups is not
        // counted.
        Frames(2);
        Assert.Equal(20_000, list.Transform.Size.Y);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() =>
        {
            list.Transform.Position += Vector3.One;
            Loop.Layout.Run();
            Loop.Layout.Rebuild(list.Object);
        }));
    }

    private T AddGroup<T>(Vector2 size) where T : LayoutGroup => AddPane("Group", width: size.X, height: size.Y).Object.Add<T>();

    private static Item AddItem(Component parent, float width, float height, float preferred = 0)
    {
        var item = new SceneObject("Item", parent.Object);
        item.Transform.Size = new(width, height);
        return item.Add<Item>(it => it.Preferred = preferred);
    }

    private static List<Rect> Boxes(Component parent) => [.. parent.Object.Children.Select(BoxOf)];

    /// <summary>Returns the object's box relative to its parent's upper left corner, with y pointing down.</summary>
    private static Rect BoxOf(SceneObject item)
    {
        // Both rectangles are relative to their own object's origin with y pointing up. Adding the
        // local position brings the child's edges into the parent's space, and subtracting from
        // the parent's Top turns y downwards. The object must have a parent.
        var (rect, parent) = (item.Transform.Rect, item.Parent!.Transform.Rect);
        var at = item.Transform.LocalPosition;
        return new(at.X + rect.X - parent.X, parent.Top - at.Y - rect.Top, rect.Width, rect.Height);
    }

    /// <summary>Prefers a fixed size or, like a text that wraps, covers a fixed area: the narrower, the higher.</summary>
    private sealed class Item : Component, ILayoutSource
    {
        public float Preferred;
        public float Area;

        public float PreferredWidth => Preferred;
        /// <summary>
        /// A positive Area takes precedence over Preferred. The height depends on the current
        /// width, so it is meaningful only once the width is set: an area of 6000 gives 30 at a
        /// width of 200 and 60 at 100.
        /// </summary>
        public float PreferredHeight => Area > 0 ? Area / Transform.Size.X : Preferred;
    }
}
