/*
 * Checks how queued touches and keys become pointer events and input state. Tests queue input with
 * Touch, Tap, Drag or Loop.Input, run frames to have it dispatched, and compare what the small
 * handler components below wrote to the shared log. As these components write to the same list, a
 * comparison covers the order of events across objects as well as their number. Input has no
 * effect until a frame or Dispatch handles it, so the place of a Frames call between two touches
 * is part of what is tested.
 */
using System.Runtime.CompilerServices;

namespace Tivane.Tests.Controls;

public sealed class PointerTests : ControlTest
{
    private readonly List<string> log = [];

    [Fact]
    public void A_tap_within_a_frame_is_down_for_that_frame_and_up_in_the_next()
    {
        // The pane lies around the centre of the screen, where touch coordinates begin, so (10,
        // 10) hits it and (200, 10) misses it.
        AddLogger(AddPane("A").Object);
        Touch(TouchPhase.Down, 10, 10);
        Touch(TouchPhase.Up, 10, 10);
        Touch(TouchPhase.Down, 200, 10, pointer: 1);
        Touch(TouchPhase.Down, 10, 10);
        Frames();
        // The release waits for the next frame, as the press would otherwise go unseen by code
        // that polls IsPressed. Pointer 0 is held back by this while pointer 1 still goes down in
        // the same frame, hence the count of 2.
        Assert.Equal(["A enter", "A down"], log);
        Assert.Equal(new { PressBegan = true, IsPressed = true, PressEnded = false, TouchCount = 2 },
            new { Loop.Input.PressBegan, Loop.Input.IsPressed, Loop.Input.PressEnded, Loop.Input.TouchCount });
        Frames();
        // The delayed release completes the first tap, and the second press, queued behind it,
        // then starts a new one with its own enter event.
        Assert.Equal(["A enter", "A down", "A up", "A click", "A exit", "A enter", "A down"], log);
        Touch(TouchPhase.Up, 10, 10);
        Touch(TouchPhase.Up, 200, 10, pointer: 1);
        Frames();
        // Touches that ended in this frame are still included in TouchCount.
        Assert.Equal(new { IsPressed = false, TouchCount = 2 }, new { Loop.Input.IsPressed, Loop.Input.TouchCount });
        Frames();
        Assert.Equal(new { IsPressed = false, PressEnded = false, TouchCount = 0 }, new { Loop.Input.IsPressed, Loop.Input.PressEnded, Loop.Input.TouchCount });
    }

    [Fact]
    public void A_destroyed_button_is_not_kept_in_memory_by_the_touch_that_tapped_it()
    {
        var button = TapAndRemove();
        // Let the loop finish with the tap and the destroyed object before memory is collected.
        Frames(2);
        GC.Collect();
        Assert.False(button.TryGetTarget(out _));
    }

    [Fact]
    public void A_pointer_event_goes_to_the_nearest_object_that_handles_it()
    {
        var outer = AddPane("Outer", width: 400, height: 400);
        AddLogger(outer.Object);
        var inner = AddPane(outer.Object, "Inner");
        var catcher = inner.Object.Add<DownOnly>();
        catcher.Log = log;
        Tap(0, 0);
        // The handler is looked up for each kind of event separately. Inner handles just the
        // press, so the other events go up to Outer, which is clicked although it did not get the
        // press.
        Assert.Equal(["Outer enter", "Inner takes down", "Outer up", "Outer click", "Outer exit"], log);
        log.Clear();
        catcher.Enabled = false;
        // With the catcher disabled and Inner no longer a touch target, the tap falls through to
        // Outer, which now gets the press too.
        inner.TouchTarget = false;
        Tap(0, 0);
        Assert.Equal(["Outer enter", "Outer down", "Outer up", "Outer click", "Outer exit"], log);
    }

    [Fact]
    public void A_touch_clicks_only_if_it_ends_on_the_object_where_it_began()
    {
        AddLogger(AddPane("A").Object);
        AddLogger(AddPane("B", x: 200).Object);
        Touch(TouchPhase.Down, 0, 0);
        Touch(TouchPhase.Move, 200, 0);
        Touch(TouchPhase.Up, 200, 0);
        Frames(2);
        // The release belongs to A, where the press began, even though the finger is over B by
        // then. B sees the finger enter and exit but gets no release, and nobody gets a click.
        Assert.Equal(["A enter", "A down", "A exit", "B enter", "A up", "B exit"], log);
        log.Clear();
        Touch(TouchPhase.Down, 0, 0);
        Frames();
        Touch(TouchPhase.Cancel, 0, 0);
        Frames();
        // A cancelled touch still sends the release, marked as cancelled, so that a pressed look
        // can be undone, but no click.
        Assert.Equal(["A enter", "A down", "A up cancelled", "A exit"], log);
    }

    [Fact]
    public void A_drag_begins_after_a_threshold_and_cancels_the_press_where_it_began()
    {
        var list = AddPane("List", width: 400, height: 400);
        list.Object.Add<Dragger>().Log = log;
        AddLogger(AddPane(list.Object, "Cell").Object);
        Touch(TouchPhase.Down, 0, 0);
        Touch(TouchPhase.Move, 0, 9);
        Frames();
        // A move of 9 is below the threshold, so the press on the cell goes on.
        Assert.Equal(["Cell enter", "Cell down"], log);
        Touch(TouchPhase.Move, 0, 11);
        Touch(TouchPhase.Move, 0, 15);
        Frames();
        Touch(TouchPhase.Up, 0, 15);
        Frames();
        // The move to 11 first cancels the cell's press and then begins the list's drag. Both
        // moves of that frame are delivered, with deltas taken from the move before and not from
        // the start: 11 - 9 = 2 and 15 - 11 = 4.
        Assert.Equal(["Cell enter", "Cell down", "Cell up cancelled", "List begin", "List drag 2", "List drag 4", "List end", "Cell exit"], log);
    }

    [Fact]
    public void A_drag_that_a_child_declines_goes_to_its_parent()
    {
        var outer = AddPane("Outer", width: 400, height: 400);
        outer.Object.Add<Dragger>().Log = log;
        var inner = AddPane(outer.Object, "Inner").Object.Add<SidewaysDragger>();
        inner.Log = log;
        Drag(new(0, 0), new(0, 20), frames: 1);
        Touch(TouchPhase.Up, 0, 20);
        Frames();
        // Inner sees no sideways movement and declines, so Outer gets the whole drag.
        Assert.Equal(["Outer begin", "Outer drag 20", "Outer end"], log);
        log.Clear();
        Drag(new(0, 0), new(20, 0), frames: 1);
        // The log shows the vertical delta, which is 0 in a sideways drag.
        Assert.Equal(["Inner begin", "Inner drag 0"], log);
    }

    [Fact]
    public void A_throwing_click_handler_does_not_stop_others_and_destroyed_objects_get_no_events()
    {
        var pane = AddPane("A");
        // Added before the logger, so that the logger's click is at stake when this handler
        // throws.
        pane.Object.Add<Thrower>();
        AddLogger(pane.Object);
        Tap(0, 0);
        Assert.Contains("Thrower on Root/A", TakeFailure().Text);
        Assert.Contains("A click", log);
        log.Clear();
        Touch(TouchPhase.Down, 0, 0);
        Frames();
        pane.Object.Destroy();
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        // The object is destroyed between press and release, so the log must end with the press:
        // no release, click or exit.
        Assert.Equal(["A enter", "A down"], log);
    }

    [Fact]
    public void An_object_deactivated_during_a_touch_gets_only_its_exit_event()
    {
        var pane = AddPane("A").Object;
        AddLogger(pane);
        pane.Add<Dragger>().Log = log;
        Drag(new(0, 0), new(0, 40), frames: 2);
        log.Clear();
        pane.Active = false;
        // Switching the object back on before the release makes it able to get events again, yet
        // the press and the drag it had must stay forgotten.
        pane.Active = true;
        Touch(TouchPhase.Up, 0, 40);
        Frames();
        Assert.Equal(["A exit"], log);
    }

    [Fact]
    public void A_canvas_group_can_let_touches_pass_to_the_objects_behind_it()
    {
        var back = AddPane("Back");
        var front = AddPane("Front");
        var group = front.Object.Add<CanvasGroup>();
        var inner = AddPane(front.Object, "Inner", width: 20, height: 20);
        var own = inner.Object.Add<CanvasGroup>();
        var center = Loop.Screen.Size / 2;
        Assert.Same(inner, Loop.Display.TargetAt(center));
        group.BlocksTouches = false;
        // Inner's own group still follows its parent here, so both front panes let the touch pass.
        Assert.Same(back, Loop.Display.TargetAt(center));
        own.IgnoresParents = true;
        Assert.Same(inner, Loop.Display.TargetAt(center));
    }

    [Fact]
    public void Cancelling_all_input_releases_held_touches_and_keys()
    {
        AddLogger(AddPane("A").Object);
        Touch(TouchPhase.Down, 0, 0);
        Loop.Input.KeyDown(new(KeyCode.D));
        Frames();
        // These two inputs are still queued when all input is cancelled.
        Touch(TouchPhase.Down, 0, 0, pointer: 1);
        Loop.Input.KeyDown(new(KeyCode.F));
        // The first touch and D are already held, while the second touch and F are still waiting.
        // Both kinds have to end as released.
        Loop.Input.CancelAll();
        Frames(3);
        Assert.Equal(new { TouchCount = 0, IsHeldD = false, IsHeldF = false },
            new { Loop.Input.TouchCount, IsHeldD = Loop.Input.IsHeld(KeyCode.D), IsHeldF = Loop.Input.IsHeld(KeyCode.F) });
        // The two touches may interleave in the middle of the log, so just its ends are compared,
        // and the cancelled releases are counted on the next line.
        Assert.Equal(["A enter", "A down", "A up cancelled", "A exit"], log[..2].Concat(log[^2..]));
        Assert.Equal(2, log.Count(line => line == "A up cancelled"));
    }

    [Fact]
    public void A_key_counts_as_held_for_at_least_one_frame()
    {
        Loop.Input.KeyDown(new(KeyCode.Escape));
        Loop.Input.KeyUp(KeyCode.Escape);
        // Down and up were queued together, so the release must wait a frame for polling code to
        // notice the key.
        Frames();
        Assert.Equal(new { WentDown = true, IsHeld = true },
            new { WentDown = Loop.Input.WentDown(KeyCode.Escape), IsHeld = Loop.Input.IsHeld(KeyCode.Escape) });
        Frames();
        Assert.Equal(new { WentDown = false, IsHeld = false },
            new { WentDown = Loop.Input.WentDown(KeyCode.Escape), IsHeld = Loop.Input.IsHeld(KeyCode.Escape) });
    }

    [Fact]
    public void Touches_allocate_no_memory()
    {
        var list = AddPane("List", width: 400, height: 400);
        list.Object.Add<Dragger>();
        // Log stays null here and in the Dragger, which makes the handlers skip building their
        // strings; these would count as allocated memory.
        AddPane(list.Object, "Lane").Object.Add<DownOnly>().Log = null;
        var finger = 0;
        Assert.Equal(0, Garbage.BytesAllocatedBy(() =>
        {
            // Every run uses a new pointer number, so that storage kept for each pointer number
            // would show up as allocation.
            finger++;
            // The moves reach 38, well past the drag threshold, so the drag events are measured
            // too.
            for (var i = 0; i < 20; i++) Touch(i == 0 ? TouchPhase.Down : TouchPhase.Move, i * 2, 0, pointer: finger);
            Loop.Input.Dispatch();
            Touch(TouchPhase.Up, 0, 0, pointer: finger);
            Frames();
        }));
    }

    /// <summary>A method of its own that is never inlined, so that no local variable of the test keeps the button alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<SceneObject> TapAndRemove()
    {
        var button = AddPane("Button").Object;
        AddLogger(button);
        Tap(0, 0);
        Assert.Contains("Button click", log);
        button.Destroy();
        return new(button);
    }

    /// <summary>
    /// Replaces the component's own list with the shared one, which keeps the order of events
    /// across objects.
    /// </summary>
    private void AddLogger(SceneObject to) => to.Add<Logger>().Log = log;

    private sealed class Logger : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public List<string> Log = [];

        public void OnPointerDown(PointerEvent pointer) => Log.Add($"{Name} down");
        public void OnPointerUp(PointerEvent pointer) => Log.Add($"{Name} up{(pointer.IsCancelled ? " cancelled" : "")}");
        public void OnPointerClick(PointerEvent pointer) => Log.Add($"{Name} click");
        public void OnPointerEnter(PointerEvent pointer) => Log.Add($"{Name} enter");
        public void OnPointerExit(PointerEvent pointer) => Log.Add($"{Name} exit");
    }

    private sealed class DownOnly : Component, IPointerDown
    {
        public List<string>? Log;

        public void OnPointerDown(PointerEvent pointer) => Log?.Add($"{Name} takes down");
    }

    private sealed class Thrower : Component, IPointerClick
    {
        public void OnPointerClick(PointerEvent pointer) => throw new InvalidOperationException("thrown on purpose");
    }

    private class Dragger : Component, IBeginDrag, IDrag, IEndDrag
    {
        public List<string>? Log;

        public void OnBeginDrag(PointerEvent pointer) => Log?.Add($"{Name} begin");
        public void OnDrag(PointerEvent pointer) => Log?.Add($"{Name} drag {pointer.Delta.Y}");
        public void OnEndDrag(PointerEvent pointer) => Log?.Add($"{Name} end");
    }

    /// <summary>
    /// Inherits the drag handlers but accepts a drag only when the finger is more than 10 to the
    /// side of where it started, in either direction. Exactly 10 is declined.
    /// </summary>
    private sealed class SidewaysDragger : Dragger, IDragChooser
    {
        public bool TakesDrag(PointerEvent pointer) => MathF.Abs(pointer.Position.X - pointer.StartPosition.X) > 10;
    }
}
