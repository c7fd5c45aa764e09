using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>
/// Corrects the times of input events under X11. SDL gives each event the time at which the program reads it, which may be a whole frame late. The X
/// server also sends the time at which the event really happened, in milliseconds since the computer's start.
/// </summary>
internal static unsafe class X11Times
{
    /// <summary>
    /// Types of X events. Keys and simple mouse events have the numbers from KeyPress to MotionNotify; all newer input devices send generic events.
    /// </summary>
    private const int KeyPress = 2, MotionNotify = 6, GenericEvent = 35;

    /// <summary>
    /// Offsets in bytes: of the time in a key or mouse event, of the pointer to the data in a generic event, and of the time in that data.
    /// </summary>
    private const int TimeOfKey = 56, DataOfGeneric = 48, TimeOfDevice = 40;

    /// <summary>
    /// Longest plausible delay of an event, in milliseconds. A longer one means that the X server runs on another computer, whose clock can't be
    /// compared.
    /// </summary>
    private const double LongestDelay = 10_000;

    /// <summary>How many nanoseconds ago the event happened that is being read.</summary>
    private static ulong age;

    /// <summary>
    /// Registers two callbacks. For each event of the X server, SDL first calls <see cref="ReadAge"/>, then creates its own event from it and passes
    /// that to <see cref="CorrectTime"/>.
    /// </summary>
    public static void Begin()
    {
        if (!Environment.Is64BitProcess) return;
        SDL_SetX11EventHook(&ReadAge, 0);
        SDL_AddEventWatch(&CorrectTime, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool ReadAge(nint data, nint happened)
    {
        var kind = *(int*)happened;
        var details = kind == GenericEvent ? *(nint*)(happened + DataOfGeneric) : 0;
        var time = kind is >= KeyPress and <= MotionNotify ? *(uint*)(happened + TimeOfKey) : details != 0 ? *(uint*)(details + TimeOfDevice) : 0;
        // The program's clock and the X server's both count from the computer's start. The X server's time has 32 bits, so it starts from 0 again
        // after seven weeks. It is cut off to whole milliseconds: that makes it half a millisecond too early on average.
        var late = Stopwatch.GetElapsedTime(0).TotalMilliseconds % (1L << 32) - time - 0.5;
        age = late is > 0 and < LongestDelay ? (ulong)(late * 1e6) : 0;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool CorrectTime(nint data, SDL_Event* happened)
    {
        if (happened->Type is >= SDL_EventType.SDL_EVENT_KEY_DOWN and <= SDL_EventType.SDL_EVENT_KEY_UP or >= SDL_EventType.SDL_EVENT_MOUSE_MOTION
            and <= SDL_EventType.SDL_EVENT_MOUSE_WHEEL
            or >= SDL_EventType.SDL_EVENT_FINGER_DOWN and <= SDL_EventType.SDL_EVENT_FINGER_CANCELED)
            happened->common.timestamp -= Math.Min(age, happened->common.timestamp);
        return true;
    }
}
