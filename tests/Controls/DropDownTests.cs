using System.Numerics;

namespace Tivane.Tests.Controls;

public sealed class DropDownTests : ControlTest
{
    private readonly List<int> log = [];
    private readonly DropDown month;
    private readonly PlainText label;

    public DropDownTests()
    {
        var frame = AddPane("Month", y: 100, width: 200, height: 40);
        label = frame.Object.Add<PlainText>();
        month = frame.Object.Add<DropDown>(it =>
            (it.Label, it.List, it.Options) = (label, AddList(frame.Object), [.. Enumerable.Range(1, 12).Select(number => $"{number}")]));
        month.OnValueChanged.Add(log.Add);
        // This button lies where the drop-down list opens, and later in the hierarchy. The open list must cover it all the same.
        AddPane("Neighbour", width: 300, height: 100).Object.Add<Button>().OnClick.Add(() => log.Add(-1));
    }

    [Fact]
    public void A_drop_down_opens_above_other_controls_and_closes_on_a_choice_a_tap_outside_or_Escape()
    {
        Assert.Equal("1", label.Text);
        Tap(0, 100);
        Assert.True(month.IsOpen);
        // Taps the second option: the list begins below the frame, and each option is 40 high.
        Tap(0, 20);
        Assert.Equal(new { Value = 1, Text = "2", IsOpen = false }, new { month.Value, label.Text, month.IsOpen });
        Tap(0, 100);
        Tap(400, 0);
        Tap(0, 100);
        Press(KeyCode.Escape);
        Assert.False(month.IsOpen || Loop.Input.WentDown(KeyCode.Escape));
        Tap(0, 100);
        // Dragging scrolls the open list and must not choose an option.
        Drag(new(0, 20), new(0, 60));
        Touch(TouchPhase.Up, 0, 60);
        Frames();
        Press(KeyCode.Escape);
        Assert.False(month.IsOpen || Loop.Input.WentDown(KeyCode.Escape));
        Tap(0, 0);
        Assert.Equal([1, -1], log);
    }

    [Fact]
    public void A_drop_down_opens_at_the_chosen_option_and_upwards_near_the_bottom_of_the_screen()
    {
        month.SetQuietly(11);
        month.Transform.Position = new(0, -300, 0);
        Tap(0, -300);
        // Taps the last option, at the lower end of the list, which has opened above the frame.
        Tap(0, -260);
        Assert.Equal(new { Value = 11, IsOpen = false, Changes = 0 }, new { month.Value, month.IsOpen, Changes = log.Count });
        Tap(0, -300);
        Tap(0, -300 + 20 + 110);
        Assert.Equal([9], log);
    }

    [Fact]
    public void Replacing_the_options_of_a_drop_down_keeps_its_value_within_the_new_options()
    {
        month.Value = 11;
        month.Options = ["Spring", "Summer"];
        month.RefreshOptions();
        Assert.Equal(new { Value = 1, Text = "Summer" }, new { month.Value, label.Text });
        month.Options.Clear();
        month.RefreshOptions();
        Assert.Equal(new { Value = 0, Text = "" }, new { month.Value, label.Text });
        month.Open();
        month.Object.Destroy();
        Frames();
        Assert.Null(Scene.Find("Root/Open list"));
    }

    /// <summary>Creates the list that the drop-down opens below its frame, with space for three options.</summary>
    private static DropDownList AddList(SceneObject frame)
    {
        var list = new SceneObject("List", frame, active: false);
        (list.Transform.AnchorMin, list.Transform.AnchorMax, list.Transform.Pivot) = (Vector2.Zero, new(1, 0), new(0.5f, 1));
        list.Transform.SizeDelta = new(0, 120);
        list.Add<Pane>();
        var content = new SceneObject("Content", list);
        (content.Transform.AnchorMin, content.Transform.AnchorMax, content.Transform.Pivot) = (new(0, 1), Vector2.One, new(0, 1));
        content.Add<VerticalGroup>();
        content.Add<ContentFitter>().Vertical = FitMode.Preferred;
        var item = new SceneObject("Item", content);
        item.Transform.Size = new(200, 40);
        item.Add<Pane>();
        item.Add<PlainText>();
        item.Add<Toggle>();
        var scroll = list.Add<ScrollView>(it => it.Content = content.Transform);
        return list.Add<DropDownList>(it => (it.Item, it.Scroll) = (item.Get<Toggle>(), scroll));
    }
}
