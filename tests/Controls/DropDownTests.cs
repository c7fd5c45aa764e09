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
        // Lies where the list opens, and later in the tree.
        AddPane("Neighbour", width: 300, height: 100).Object.Add<Button>().OnClick.Add(() => log.Add(-1));
    }

    [Fact]
    public void An_option_is_chosen_from_a_list_over_everything()
    {
        Assert.Equal("1", label.Text);
        Tap(0, 100);
        Assert.True(month.IsOpen);
        // The second of the options below the frame, each 40 high.
        Tap(0, 20);
        Assert.Equal((1, "2", false), (month.Value, label.Text, month.IsOpen));
        Tap(0, 100);
        Tap(400, 0);
        Tap(0, 100);
        Press(KeyCode.Escape);
        Assert.False(month.IsOpen || Loop.Input.WentDown(KeyCode.Escape));
        Tap(0, 100);
        // Scrolls through the list.
        Drag(new(0, 20), new(0, 60));
        Touch(TouchPhase.Up, 0, 60);
        Frames();
        Press(KeyCode.Escape);
        Assert.False(month.IsOpen || Loop.Input.WentDown(KeyCode.Escape));
        Tap(0, 0);
        Assert.Equal([1, -1], log);
    }

    [Fact]
    public void The_list_opens_at_the_chosen_option_and_upwards_at_the_screens_foot()
    {
        month.SetQuietly(11);
        month.Transform.Position = new(0, -300, 0);
        Tap(0, -300);
        // The last of the options, at the lower end of the list above the frame.
        Tap(0, -260);
        Assert.Equal((11, false, 0), (month.Value, month.IsOpen, log.Count));
        Tap(0, -300);
        Tap(0, -300 + 20 + 110);
        Assert.Equal([9], log);
    }

    [Fact]
    public void Options_can_be_replaced()
    {
        month.Value = 11;
        month.Options = ["Spring", "Summer"];
        month.ShowOptions();
        Assert.Equal((1, "Summer"), (month.Value, label.Text));
        month.Options.Clear();
        month.ShowOptions();
        Assert.Equal((0, ""), (month.Value, label.Text));
        month.Open();
        month.Object.Destroy();
        Frames();
        Assert.Null(Scene.Find("Root/Open list"));
    }

    /// <summary>Room for three options below the frame.</summary>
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
