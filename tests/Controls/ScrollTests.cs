/*
 * Checks dragging, gliding, springing back and the scrollbar of a scroll view. The constructor
 * builds a 400 high view with 2000 high content for each test, which leaves 1600 to scroll, and
 * counts change events in a shared field. Top reads how far the content has moved up: 0 at its
 * beginning, 1600 at its end. Tests move the list by touches, by the wheel or by setting
 * positions, then run frames and compare Top and Velocity. Flick controls touch times and frame
 * times together, as the measured speed depends on both.
 */
using System.Numerics;

namespace Tivane.Tests.Controls;

public sealed class ScrollTests : ControlTest
{
    private readonly ScrollView scroll;
    private readonly Transform content;
    private int changes;

    public ScrollTests()
    {
        (scroll, content) = AddScroll(null, 400, 400, 400, 2000);
        // Registered before the first frame, so changes may already be counted here; a test that
        // needs an exact number resets the field first.
        scroll.OnValueChanged.Add(_ => changes++);
        Frames();
    }

    private float Top => content.Position.Y;

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(120)]
    public void A_flick_scrolls_equally_far_at_any_frame_rate(int rate)
    {
        Flick(rate);
        Assert.InRange(scroll.Velocity.Y, 990, 1010);
        var from = Top;
        Frames(rate, 1.0 / rate);
        // The ranges fit a speed that falls to about 0.135 of itself per second: from 1000, the
        // list glides about 432 in the first second and about 499 in three.
        Assert.InRange(Top - from, 425, 440);
        Assert.InRange(scroll.Velocity.Y, 130, 140);
        Frames(rate * 2, 1.0 / rate);
        Assert.InRange(Top - from, 494, 501);
        // The decay alone would not reach zero, so a very slow list has to be stopped outright.
        Assert.Equal(Vector2.Zero, scroll.Velocity);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(120)]
    public void An_elastic_list_springs_back_after_a_flick_beyond_its_end(int rate)
    {
        // Starts at 1600 * 0.85 = 1360, near enough to the end for the flick to overshoot.
        scroll.VerticalPosition = 0.15f;
        Flick(rate);
        var farthest = 0f;
        // One frame at a time, because the farthest point is passed somewhere within this second.
        for (var i = 0; i < rate; i++)
        {
            Frames(1, 1.0 / rate);
            farthest = MathF.Max(farthest, Top);
        }
        Assert.InRange(farthest - 1600, 17, 21);
        Assert.Equal(new { Top = 1600f, Velocity = 0f }, new { Top, Velocity = scroll.Velocity.Y });
    }

    [Fact]
    public void Beyond_its_end_an_elastic_list_follows_a_drag_ever_less_and_a_clamped_one_not_at_all()
    {
        Drag(new(0, 0), new(0, -100));
        var first = -Top;
        Touch(TouchPhase.Move, 0, -200);
        Frames();
        // The second 100 of finger movement must still move the list, but by no more than the
        // first 100 did.
        Assert.InRange(-Top - first, 5, first);
        Touch(TouchPhase.Up, 0, -200);
        Frames(60);
        Assert.Equal(0, Top);
        scroll.Movement = ScrollMovement.Clamped;
        Drag(new(0, 0), new(0, -100));
        Assert.Equal(0, Top);
        Touch(TouchPhase.Up, 0, -100);
        Frames();
        Assert.Equal(Vector2.Zero, scroll.Velocity);
        scroll.Movement = ScrollMovement.Unrestricted;
        Drag(new(0, 0), new(0, -3000));
        Assert.InRange(Top, -3000, -2400);
    }

    [Fact]
    public void A_list_does_not_glide_when_the_finger_rests_before_it_is_lifted()
    {
        Drag(new(0, 0), new(0, 150));
        Assert.True(scroll.Velocity.Y > 100);
        // The finger stays down without moving, so the speed of the drag must fade before the
        // release.
        Frames(10);
        Touch(TouchPhase.Up, 0, 150);
        Frames();
        Assert.Equal(0, scroll.Velocity.Y);
    }

    [Fact]
    public void An_unrestricted_list_can_be_scrolled_beyond_its_ends()
    {
        scroll.Movement = ScrollMovement.Unrestricted;
        content.Size = new(400, 100);
        content.Position = Vector3.Zero;
        Drag(new(0, 0), new(0, -600), frames: 60);
        // The first 10 units are used up by the drag threshold, which leaves 590 of the 600.
        Assert.Equal(-590, Top, 0.1f);
        scroll.OnPressBelow(new());
        // The late time stamp makes the finger rest for a second, so the release leaves no speed.
        Touch(TouchPhase.Up, 0, -600, time: Loop.Time.RealMoment + 1);
        Frames(30);
        Assert.Equal(-590, Top, 0.1f);
        scroll.Velocity = new(0, -1000);
        Frames(60);
        // From -590, a second of gliding at 1000 adds about 432, which gives about -1022.
        Assert.InRange(Top, -1030, -1015);
    }

    [Fact]
    public void Of_several_fingers_the_last_one_scrolls_the_list()
    {
        scroll.VerticalPosition = 0.5f;
        Drag(new(0, 0), new(0, 50));
        Drag(new(50, 0), new(50, 50), pointer: 1);
        var there = Top;
        Touch(TouchPhase.Move, 0, 150);
        Touch(TouchPhase.Up, 0, 150);
        Frames();
        // The first finger moved another 100 after the second had taken over, and that must not
        // count.
        Assert.Equal(there, Top);
        Touch(TouchPhase.Move, 50, 60, pointer: 1);
        Frames();
        Assert.Equal(there + 10, Top, 0.1f);
    }

    [Fact]
    public void A_touch_that_stops_a_gliding_list_clicks_nothing()
    {
        var clicks = 0;
        content.Object.Add<Button>().OnClick.Add(() => clicks++);
        Flick(60);
        Frames(5);
        Tap(0, 0);
        // The first tap is used up by stopping the list; the next one, on a resting list, clicks.
        Assert.Equal(new { Clicks = 0, Velocity = 0f }, new { Clicks = clicks, Velocity = scroll.Velocity.Y });
        Tap(0, 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Scroll_positions_start_at_the_lower_left_and_every_change_raises_an_event()
    {
        Assert.Equal(new(0, 1), scroll.NormalizedPosition);
        changes = 0;
        scroll.VerticalPosition = 0.25f;
        // Position 1 is the top and 0 the bottom, so 0.25 means 1600 * 0.75 = 1200.
        Assert.Equal(1200, Top);
        Frames(3);
        Assert.Equal(1, changes);
        content.Position = Vector3.Zero;
        // Content moved from outside is noticed when a frame runs and raises one event, not one
        // per frame.
        Frames(3);
        Assert.Equal(new { Changes = 2, VerticalPosition = 1f }, new { Changes = changes, scroll.VerticalPosition });
        Drag(new(0, 0), new(0, 50), frames: 5);
        // The count goes on from 2, so the drag adds three or four events: movement within the
        // threshold scrolls nothing.
        Assert.InRange(changes, 5, 6);
        // Content that is too short to be scrolled lies at the top.
        scroll.VerticalPosition = 0;
        content.Size = new(400, 100);
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Equal(new { Top = 0f, VerticalPosition = 1f }, new { Top, scroll.VerticalPosition });
    }

    [Fact]
    public void A_list_can_be_scrolled_in_the_frame_in_which_it_is_filled()
    {
        content.Object.Add<VerticalGroup>();
        content.Object.Add<ContentFitter>().Vertical = FitMode.Preferred;
        for (var i = 0; i < 10; i++) AddPane(content.Object, $"Cell{i}", width: 400, height: 100);
        // No frame has run since the cells were added, so the setter must bring the layout up to
        // date first. Otherwise it would use the old height of 2000 instead of 1000 - 400 = 600 as
        // the end.
        scroll.VerticalPosition = 0;
        Assert.Equal(new { Height = 1000f, Top = 600f }, new { Height = content.Size.Y, Top });
    }

    [Fact]
    public void A_nested_list_gets_only_the_drags_along_its_own_direction()
    {
        var (inner, row) = AddScroll(content.Object, 400, 200, 1000, 200);
        (inner.Horizontal, inner.Vertical) = (true, false);
        // Puts the inner list at the upper end of the content, where the touches at y = 100 hit
        // it.
        inner.Transform.Position = new(0, 900, 0);
        Frames();
        Drag(new(0, 100), new(-60, 110));
        // The drag goes 60 sideways and 10 up, so the inner list takes it, less the threshold of
        // 10.
        Assert.Equal(new { Top = 0f, RowLeft = -50f }, new { Top, RowLeft = row.Position.X });
        Touch(TouchPhase.Up, -60, 110);
        // Let the row come to rest, so that a change of x below could come only from the second
        // drag.
        Frames(200);
        var x = row.Position.X;
        Drag(new(0, 100), new(20, 160));
        Assert.Equal(new { Top = 50f, RowLeft = x }, new { Top, RowLeft = row.Position.X });
    }

    [Fact]
    public void The_mouse_wheel_and_the_scrollbar_scroll_the_list()
    {
        var track = AddPane("Track", x: 300, width: 20, height: 400);
        var handle = AddPane(track.Object, "Handle", width: 20, height: 0);
        var bar = track.Object.Add<Scrollbar>(it => (it.Direction, it.Handle) = (Direction.Up, handle.Transform));
        scroll.VerticalBar = bar;
        Loop.Input.Wheel(Loop.Screen.Size / 2, new(0, -2));
        Frames(60);
        Assert.Equal(160, Top, 0.01f);
        // The handle covers 400 / 2000 = 0.2 of the track, and its value is 1 - 160 / 1600 = 0.9.
        Assert.Equal(new { Size = 0.2f, Value = 0.9f }, new { bar.Size, bar.Value });
        Drag(new(300, 150), new(300, -10));
        // The handle is 80 high and can travel 320, so 160 downwards takes 0.5 off the value of
        // 0.9.
        Assert.Equal(0.4f, scroll.VerticalPosition, 0.001f);
        content.Size = new(400, 300);
        Frames();
        Assert.False(bar.Object.Active);
    }

    /// <summary>Flicks the list upwards at 1000 units per second, in a game that runs at <paramref name="rate"/> frames per second.</summary>
    private void Flick(int rate)
    {
        var start = Loop.Time.RealMoment;
        for (var time = 0.0; time <= 0.15; time += 1.0 / rate)
        {
            Touch(time == 0 ? TouchPhase.Down : TouchPhase.Move, 0, (float)(time * 1000), time: start + time);
            Frames(1, 1.0 / rate);
        }
        Touch(TouchPhase.Up, 0, 150, time: start + 0.15);
        // Handles the release without letting time pass, so that callers see the speed and
        // position before any gliding.
        Clock.Advance(0);
        Loop.RunFrame();
    }

    private (ScrollView Scroll, Transform Content) AddScroll(SceneObject? parent, float width, float height, float contentWidth, float contentHeight)
    {
        var view = parent is null ? AddPane("View", width: width, height: height) : AddPane(parent, "View", width: width, height: height);
        var inside = AddPane(view.Object, "Content", width: contentWidth, height: contentHeight).Transform;
        (inside.AnchorMin, inside.AnchorMax, inside.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        // With anchors and pivot at the upper left, position zero shows the beginning of the
        // content, and a growing y scrolls towards its end.
        inside.Position = Vector3.Zero;
        return (view.Object.Add<ScrollView>(it => it.Content = inside), inside);
    }
}
