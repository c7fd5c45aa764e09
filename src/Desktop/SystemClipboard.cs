/*
 * Passes the game's clipboard text to and from SDL.
 */
using SDL;

namespace Tivane.Desktop;

internal sealed class SystemClipboard : IClipboard
{
    public string Text
    {
        // Callers get empty text instead of null.
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }
}
