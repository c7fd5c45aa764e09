using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tivane.Desktop;

/// <summary>Converts SDL events of the window into the game's touches, key presses and text input, each with the time at which it happened.</summary>
public sealed unsafe class WindowEvents(GameWindow window)
{
    private readonly List<SDL_FingerID> fingers = [];
    private double clockOffset;
    private bool isTyping;

    /// <summary>Whether the player has closed the window.</summary>
    public bool IsClosing { get; private set; }

    public void Pump()
    {
        clockOffset = Game.Time.RealMoment - SDL_GetTicksNS() / 1e9;
        window.Pump(Handle);
        FollowTextField();
    }

    private void Handle(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                IsClosing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                window.ReportSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Game.Input.CancelAll();
                Game.Device.HasFocus = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Game.Device.HasFocus = true;
                break;
            // The mouse has left the window, so its touch is cancelled. While the left button is held, the touch goes on: SDL tracks the mouse
            // outside too.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when (SDL_GetMouseState(null, null) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) == 0:
                Game.Input.Touch(Input.Mouse, TouchPhase.Cancel, Game.Input.Position, Time(happened.window.timestamp));
                break;
            // Fingers on a touchpad are ignored, because they have no position in the window. They move the mouse instead. macOS reports them as
            // touches too.
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP
                or SDL_EventType.SDL_EVENT_FINGER_CANCELED when SDL_GetTouchDeviceType(happened.tfinger.touchID)
                is not (SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE or SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_RELATIVE):
                Touch(happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Touch(TouchPhase.Move, happened.motion.x, happened.motion.y, happened.motion.timestamp);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.button == 1:
                Touch(happened.button.down ? TouchPhase.Down : TouchPhase.Up, happened.button.x, happened.button.y, happened.button.timestamp);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Game.Input.Wheel(Place(happened.wheel.mouse_x, happened.wheel.mouse_y), new(happened.wheel.x, happened.wheel.y),
                    Time(happened.wheel.timestamp));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Press(happened.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Game.Input.KeyUp(Keys.CodeOf(happened.key.key), Time(happened.key.timestamp));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Game.Input.Text(Marshal.PtrToStringUTF8((nint)happened.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Game.Input.Composition(Marshal.PtrToStringUTF8((nint)happened.edit.text) ?? "", happened.edit.start);
                break;
        }
    }

    private void Press(in SDL_KeyboardEvent key)
    {
        var code = Keys.CodeOf(key.key);
        if (!key.repeat && (code == KeyCode.F11 || code == KeyCode.Enter && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0))
        {
            window.IsFullScreen = !window.IsFullScreen;
            return;
        }
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        Game.Input.KeyDown(new(code, (key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, (key.mod & command) != 0, key.repeat), Time(key.timestamp));
    }

    private void Touch(in SDL_TouchFingerEvent touch)
    {
        var (width, height) = window.PixelSize;
        var finger = fingers.IndexOf(touch.fingerID);
        if (finger < 0)
        {
            // Reuses the index of a finger that has been lifted, so that the indices stay small.
            finger = fingers.IndexOf(default);
            if (finger < 0)
            {
                finger = fingers.Count;
                fingers.Add(default);
            }
            fingers[finger] = touch.fingerID;
        }
        var phase = touch.type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => TouchPhase.Down,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => TouchPhase.Move,
            SDL_EventType.SDL_EVENT_FINGER_UP => TouchPhase.Up,
            _ => TouchPhase.Cancel,
        };
        Game.Input.Touch(finger, phase, Game.Screen.FromWindow(touch.x * width, touch.y * height), Time(touch.timestamp));
        if (phase is TouchPhase.Up or TouchPhase.Cancel) fingers[finger] = default;
    }

    private void Touch(TouchPhase phase, float x, float y, ulong timestamp) => Game.Input.Touch(Input.Mouse, phase, Place(x, y), Time(timestamp));

    private Vector2 Place(float x, float y) => Game.Screen.FromWindow(x * window.PixelDensity, y * window.PixelDensity);

    private double Time(ulong timestamp) => timestamp / 1e9 + clockOffset;

    /// <summary>
    /// Enables the system's text input only while a text field is being edited. At other times an input method would intercept keys.
    /// </summary>
    private void FollowTextField()
    {
        var place = Game.Input.TextPlace;
        if (place is null == !isTyping) return;
        isTyping = place is not null;
        window.SetTextInput(isTyping, place ?? default);
    }
}
