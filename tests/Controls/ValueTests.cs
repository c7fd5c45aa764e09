/*
 * Checks how toggles, toggle groups and sliders react to touches and to values set from code.
 * AddToggle and AddSlider build a control on panes and connect its change event to the shared log,
 * so a test can compare the exact sequence of notifications as well as the final state. Touches
 * are given relative to the middle of the track, so a slider 400 wide reaches from x = -200 to x =
 * 200.
 */
using System.Numerics;

namespace Tivane.Tests.Controls;

/// <summary>Tests of toggles and sliders.</summary>
public sealed class ValueTests : ControlTest
{
    private readonly List<string> log = [];

    [Fact]
    public void In_a_toggle_group_the_toggle_that_turns_off_notifies_before_the_one_that_turns_on()
    {
        var group = Scene.Find("Root") is { } root ? root.Add<ToggleGroup>() : AddPane("Group", width: 0).Object.Parent!.Add<ToggleGroup>();
        var (a, b) = (AddToggle("A", -100, group), AddToggle("B", 100, group));
        Tap(-100, 0);
        Tap(100, 0);
        Assert.Equal(["A on", "A off", "B on"], log);
        log.Clear();
        // B is on and the group does not yet allow an empty choice, so this tap changes and logs
        // nothing. Once AllowAllOff is set, the same tap turns B off.
        Tap(100, 0);
        Assert.Same(b, group.Chosen);
        group.AllowAllOff = true;
        Tap(100, 0);
        a.IsOn = true;
        // Turning B on quietly still makes the group turn A off and hide its mark, but neither
        // change reaches the log.
        b.SetQuietly(true);
        Assert.Equal(["B off", "A on"], log);
        Assert.Equal(new { IsOn = false, HasMark = false }, new { a.IsOn, HasMark = a.Mark!.Active });
    }

    [Fact]
    public void A_toggle_group_keeps_a_choice_made_before_it_is_shown()
    {
        var panel = new SceneObject("Panel", Scene, active: false);
        var group = panel.Add<ToggleGroup>();
        var (usual, chosen) = (new SceneObject("Usual", panel).Add<Toggle>(it => (it.IsOn, it.Group) = (true, group)),
            new SceneObject("Chosen", panel).Add<Toggle>(it => it.Group = group));
        chosen.IsOn = true;
        panel.Active = true;
        Frames();
        Assert.Equal(new { Usual = false, Chosen = true }, new { Usual = usual.IsOn, Chosen = chosen.IsOn });
    }

    [Fact]
    public void A_toggle_without_a_group_changes_with_each_click_while_interactable()
    {
        var toggle = AddToggle("A", 0, null);
        Tap(0, 0);
        Tap(0, 0);
        toggle.Interactable = false;
        Tap(0, 0);
        // Interactable holds back taps only: code can still switch the toggle. The second
        // assignment logs nothing because the value stays the same.
        toggle.IsOn = true;
        toggle.IsOn = true;
        Assert.Equal(["A on", "A off", "A on"], log);
    }

    [Fact]
    public void A_slider_limits_its_value_to_its_range()
    {
        var slider = AddSlider();
        (slider.Min, slider.Max, slider.Value) = (10, 30, 50);
        Assert.Equal(new { Value = 30f, FillEnd = 1f }, new { slider.Value, FillEnd = slider.Fill!.AnchorMax.X });
        slider.Max = 20;
        slider.WholeNumbers = true;
        slider.Value = 12.4f;
        slider.SetQuietly(15);
        slider.Value = 15;
        // The 10 comes from raising the limits above the initial 0, the 20 from lowering Max below
        // the value, and 12.4 is rounded to 12. The quiet 15 is not logged, nor is the assignment
        // after it, which repeats the value.
        Assert.Equal(["10", "30", "20", "12"], log);
        Assert.Equal(new { Fill = 0.5f, Handle = 0.5f }, new { Fill = slider.Fill.AnchorMax.X, Handle = slider.Handle!.AnchorMin.X });

        // A scene file sets a new slider's fields in any order, here the value before the maximum that limits it.
        var made = new SceneObject("Made", Scene, active: false).Add<Slider>(it => (it.Value, it.Max) = (70, 50));
        // If 70 had been limited at once by the default maximum of 1, the value would be 1 here.
        Assert.Equal(50, made.Value);
    }

    /// <summary>
    /// A tap at x = -100 lies 100 of 400 along the track, which gives 0.25, or 0.75 when the
    /// direction is reversed. For Up only the height counts, and y = 0 is its middle.
    /// </summary>
    [Theory]
    [InlineData(Direction.Right, 0.25f)]
    [InlineData(Direction.Left, 0.75f)]
    [InlineData(Direction.Up, 0.5f)]
    public void A_tap_on_the_track_of_a_slider_moves_the_handle_there(Direction direction, float expected)
    {
        var slider = AddSlider();
        slider.Direction = direction;
        Tap(-100, 0);
        Assert.Equal(expected, slider.Value, 0.001f);
    }

    [Fact]
    public void A_slider_handle_does_not_jump_when_a_drag_begins_beside_its_centre()
    {
        var slider = AddSlider();
        slider.Value = 0.5f;
        // At 0.5 the centre of the handle is at x = 0, so the finger takes hold 15 beside it. Only
        // its travel counts: 0.5 + 20 / 400 = 0.55.
        Drag(new(15, 0), new(35, 0), frames: 4);
        Assert.Equal(0.55f, slider.Value, 0.001f);
        Touch(TouchPhase.Move, 900, 300);
        Frames();
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void Of_several_fingers_the_last_one_moves_the_slider_handle()
    {
        var slider = AddSlider();
        Drag(new(-200, 0), new(-100, 0));
        // The second finger ends at (140 + 200) / 400 = 0.85. The later move and release of the
        // first finger must not change that.
        Drag(new(100, 0), new(140, 0), pointer: 1);
        Touch(TouchPhase.Move, -80, 0);
        Touch(TouchPhase.Up, -80, 0);
        Frames(2);
        Assert.Equal(0.85f, slider.Value, 0.001f);
    }

    [Fact]
    public void A_slider_handle_follows_a_drag_along_a_rotated_track()
    {
        var slider = AddSlider();
        slider.Transform.Angles = new(0, 0, 90);
        Drag(new(0, 0), new(0, 100));
        Assert.Equal(0.75f, slider.Value, 0.001f);
    }

    [Fact]
    public void A_slider_in_a_vertical_list_leaves_vertical_drags_to_the_list()
    {
        var view = AddPane("View", width: 600, height: 200);
        var content = AddPane(view.Object, "Content", width: 600, height: 1000);
        var scroll = view.Object.Add<ScrollView>(it => it.Content = content.Transform);
        var slider = AddSlider(content.Object);
        scroll.VerticalPosition = 0.5f;
        // This drag is mostly vertical, so the list takes it and the slider stays at 0. The
        // content is expected at Y = 50, ten less than the finger's 60.
        Drag(new(-100, 0), new(-95, 60));
        Assert.Equal(new { Value = 0f, Scrolled = 60f }, new { slider.Value, Scrolled = content.Transform.Position.Y + 10 });
        Touch(TouchPhase.Up, -95, 60);
        Frames(200);
        scroll.VerticalPosition = 0.5f;
        // This drag is mostly horizontal, so the slider takes it, (0 + 200) / 400 = 0.5, and the
        // list stays where it is.
        Drag(new(-100, 0), new(0, 40));
        Assert.Equal(new { Value = 0.5f, VerticalPosition = 0.5f }, new { slider.Value, scroll.VerticalPosition });
    }

    private Toggle AddToggle(string name, float x, ToggleGroup? group)
    {
        var pane = AddPane(name, x);
        var toggle = pane.Object.Add<Toggle>(it => (it.Group, it.Mark) = (group, new("Mark", pane.Object)));
        // The listener is added after the fields are set, so the log holds nothing from the setup.
        toggle.OnValueChanged.Add(isOn => log.Add($"{name} {(isOn ? "on" : "off")}"));
        return toggle;
    }

    private Slider AddSlider(SceneObject? parent = null)
    {
        var track = parent is null ? AddPane("Slider", width: 400, height: 40) : AddPane(parent, "Slider", width: 400, height: 40);
        var fill = AddPane(track.Object, "Fill");
        fill.TouchTarget = false;
        fill.Transform.Stretch();
        var handle = AddPane(track.Object, "Handle", width: 40, height: 40);
        var slider = track.Object.Add<Slider>(it => (it.Fill, it.Handle) = (fill.Transform, handle.Transform));
        slider.OnValueChanged.Add(value => log.Add($"{value}"));
        return slider;
    }
}
