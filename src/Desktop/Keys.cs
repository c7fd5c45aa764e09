/*
 * Translates SDL's key codes into the game's own. CodeOf computes letters, digits and F1 to F12
 * from their distance to the first of their range, so SDLK_C, two after SDLK_A, becomes KeyCode.A
 * + 2. It looks up other keys in a table.
 */
using SDL;

namespace Tivane.Desktop;

internal static class Keys
{
    /// <summary>
    /// Several SDL keys may share one code, as both Enter keys do. A key that is missing here gives
    /// the enum's default, the value 0, and no exception.
    /// </summary>
    private static readonly Dictionary<SDL_Keycode, KeyCode> named = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = KeyCode.Escape,
        [SDL_Keycode.SDLK_AC_BACK] = KeyCode.Escape,
        [SDL_Keycode.SDLK_RETURN] = KeyCode.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = KeyCode.Enter,
        [SDL_Keycode.SDLK_TAB] = KeyCode.Tab,
        [SDL_Keycode.SDLK_SPACE] = KeyCode.Space,
        [SDL_Keycode.SDLK_BACKSPACE] = KeyCode.Backspace,
        [SDL_Keycode.SDLK_DELETE] = KeyCode.Delete,
        [SDL_Keycode.SDLK_LEFT] = KeyCode.Left,
        [SDL_Keycode.SDLK_RIGHT] = KeyCode.Right,
        [SDL_Keycode.SDLK_UP] = KeyCode.Up,
        [SDL_Keycode.SDLK_DOWN] = KeyCode.Down,
        [SDL_Keycode.SDLK_HOME] = KeyCode.Home,
        [SDL_Keycode.SDLK_END] = KeyCode.End,
        [SDL_Keycode.SDLK_PAGEUP] = KeyCode.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = KeyCode.PageDown,
    };

    /// <summary>Converts an SDL key code. Letters, digits and function keys have consecutive values in both enums, so they are computed.</summary>
    public static KeyCode CodeOf(SDL_Keycode key) => key switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => KeyCode.A + (int)(key - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => KeyCode.Digit0 + (int)(key - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => KeyCode.F1 + (int)(key - SDL_Keycode.SDLK_F1),
        _ => named.GetValueOrDefault(key),
    };
}
