/*
 * Pushes SDL events into the queue and checks what the game makes of them. Send fills an event,
 * queues it and calls Pump, which lets WindowEvents read the queue and then runs the game's
 * frames, so a test can check the result right after Send. The constructor makes an unseen window
 * of 800 by 360 and gives the game's screen the same size, on which the expected positions depend.
 */
using System.Numerics;
using SDL;
using Tivane.Desktop;

namespace Tivane.Tests.Driver;

/// <summary>Sends events of the operating system to the game's window, and checks how they reach the game.</summary>
public sealed unsafe class WindowEventTests : GameTest
{
    private readonly WindowEvents events;

    public WindowEventTests()
    {
        var window = new GameWindow("Test", 800, 360, isUnseen: true);
        AtEnd(window.Dispose);
        events = new(window);
        Loop.Screen.Resize(800, 360);
        Pump();
    }

    /// <summary>The window is wider than the game, which leaves bars at its sides.</summary>
    [Fact]
    public void Mouse_and_touch_positions_in_the_window_become_positions_in_the_game()
    {
        // The game is 640 pixels wide, which leaves bars of 80. So x is (400 - 80) * 2 = 640, and
        // y, which the game counts from below, is (360 - 90) * 2 = 540.
        Send(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, it => (it->button.button, it->button.down, it->button.x, it->button.y) = (1, true, 400, 90));
        Assert.Equal(new { PressBegan = true, TouchCount = 1 }, new { Loop.Input.PressBegan, Loop.Input.TouchCount });
        AssertNear(new(640, 540), Loop.Input.Position);
        // SDL gives finger positions as fractions of the window: 0.5 and 0.5 are pixel 400, 180,
        // which is 640, 360 in the game.
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7, 0.5f, 0.5f);
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 9, 0.5f, 1);
        // The system's finger numbers 7 and 9 become the lowest free numbers, 0 and 1.
        Assert.Equal([Input.Mouse, 0, 1], Loop.Input.Touches.Select(touch => touch.Id));
        AssertNear(new(640, 360), Loop.Input.Touches[1].Position);
        Finger(SDL_EventType.SDL_EVENT_FINGER_UP, 7, 0.5f, 0.5f);
        Pump();
        // Finger 11 takes the number 0 that finger 7 gave up, but stands last in the list, which
        // is ordered by time of touch.
        Finger(SDL_EventType.SDL_EVENT_FINGER_DOWN, 11, 0.5f, 0.5f);
        Assert.Equal([Input.Mouse, 1, 0], Loop.Input.Touches.Select(touch => touch.Id));
        // Losing the focus ends the mouse press and both touches, since their release may never
        // reach the window.
        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, _ => { });
        Pump();
        Assert.Equal(0, Loop.Input.TouchCount);
    }

    [Fact]
    public void The_game_is_notified_when_the_window_loses_and_regains_the_focus()
    {
        var heard = new List<bool>();
        Loop.Device.FocusChanged += heard.Add;
        foreach (var type in new[] { SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST,
            SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED }) Send(type, _ => { });
        // The second loss of focus changes nothing and so isn't reported.
        Assert.Equal([false, true], heard);
    }

    /// <summary>The window is 800 by 360 pixels, and the game 640 by 360 in its centre. A unit of the game is half a pixel.</summary>
    [Fact]
    public void The_safe_area_of_the_window_becomes_the_safe_area_of_the_game()
    {
        Assert.Equal(new Rect(0, 0, 1280, 720), Loop.Screen.SafeArea);
        Loop.Screen.Resize(800, 360, Rect.Between(new(100, 10), new(790, 360)));
        // The left edge is (100 - 80) * 2 = 40 and the lower edge 10 * 2 = 20. The right edge at
        // 790 lies in the bar and is cut to 720, so the width is 1280 - 40 = 1240.
        Assert.Equal(new Rect(40, 20, 1240, 700), Loop.Screen.SafeArea);
    }

    [Fact]
    public void A_button_is_no_longer_highlighted_when_the_mouse_leaves_the_window()
    {
        var item = new SceneObject("Ok", Scene);
        item.Transform.Size = new(400, 400);
        item.Add<Image>();
        var button = item.Add<Button>();
        Send(SDL_EventType.SDL_EVENT_MOUSE_MOTION, it => (it->motion.x, it->motion.y) = (400, 180));
        Assert.Equal(ControlState.Highlighted, button.State);
        Send(SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE, _ => { });
        Assert.Equal(ControlState.Normal, button.State);
    }

    [Fact]
    public void Keys_pressed_in_the_window_reach_the_input_and_a_close_request_ends_the_game()
    {
        // The back key of a phone counts as Escape.
        Send(SDL_EventType.SDL_EVENT_KEY_DOWN, it => it->key.key = SDL_Keycode.SDLK_AC_BACK);
        Assert.True(Loop.Input.WentDown(KeyCode.Escape));
        Send(SDL_EventType.SDL_EVENT_KEY_DOWN, it => it->key.key = SDL_Keycode.SDLK_J);
        Assert.True(Loop.Input.IsHeld(KeyCode.J));
        Assert.False(events.IsClosing);
        Send(SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED, _ => { });
        Assert.True(events.IsClosing);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}.");

    private void Finger(SDL_EventType type, int finger, float x, float y) =>
        Send(type, it => (it->tfinger.fingerID, it->tfinger.x, it->tfinger.y) = ((SDL_FingerID)(ulong)finger, x, y));

    /// <summary>
    /// A pointer type can't be a type argument, so Action can't be used here.
    /// </summary>
    private delegate void Filling(SDL_Event* happened);

    private void Send(SDL_EventType type, Filling fill)
    {
        SDL_Event happened = default;
        fill(&happened);
        // Set after the filling, so that no filling can overwrite the type. SDL copies the event
        // into its queue, so a local variable is enough.
        happened.type = (uint)type;
        SDL3.SDL_PushEvent(&happened);
        Pump();
    }

    private void Pump()
    {
        events.Pump();
        Frames();
    }
}
