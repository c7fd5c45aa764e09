using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>
/// Under X11, events bear the time at which the program has read them, and a touch would be as late as its frame. The display knows when it really
/// came, in milliseconds of the machine's own timer.
/// </summary>
internal static unsafe class X11Times
{
    /// <summary>Kinds of X events: keys and the old way of telling of a mouse lie in one row, all newer devices tell in the generic one.</summary>
    private const int KeyPress = 2, MotionNotify = 6, GenericEvent = 35;

    /// <summary>Where the time stands in them, and in the generic one the place of its data.</summary>
    private const int TimeOfKey = 56, DataOfGeneric = 48, TimeOfDevice = 40;

    /// <summary>An older one comes from a display on another machine, whose timer says nothing here.</summary>
    private const double Oldest = 10_000;

    /// <summary>How long ago the event came that is being read, in nanoseconds.</summary>
    private static ulong age;

    public static void Begin()
    {
        if (!Environment.Is64BitProcess) return;
        SDL_SetX11EventHook(&Read, 0);
        SDL_AddEventWatch(&Correct, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Read(nint data, nint happened)
    {
        var kind = *(int*)happened;
        var details = kind == GenericEvent ? *(nint*)(happened + DataOfGeneric) : 0;
        var time = kind is >= KeyPress and <= MotionNotify ? *(uint*)(happened + TimeOfKey) : details != 0 ? *(uint*)(details + TimeOfDevice) : 0;
        // Both count from the machine's start; the display's milliseconds begin anew after seven weeks, and are whole ones.
        var late = Stopwatch.GetElapsedTime(0).TotalMilliseconds % (1L << 32) - time - 0.5;
        age = late is > 0 and < Oldest ? (ulong)(late * 1e6) : 0;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Correct(nint data, SDL_Event* happened)
    {
        if (happened->Type is >= SDL_EventType.SDL_EVENT_KEY_DOWN and <= SDL_EventType.SDL_EVENT_KEY_UP or >= SDL_EventType.SDL_EVENT_MOUSE_MOTION
            and <= SDL_EventType.SDL_EVENT_MOUSE_WHEEL
            or >= SDL_EventType.SDL_EVENT_FINGER_DOWN and <= SDL_EventType.SDL_EVENT_FINGER_CANCELED)
            happened->common.timestamp -= Math.Min(age, happened->common.timestamp);
        return true;
    }
}
