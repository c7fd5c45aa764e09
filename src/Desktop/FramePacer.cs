using SDL;

namespace Tivane.Desktop;

/// <summary>
/// Holds the game at sixty frames a second, because parts of it count frames. It waits for the moment at which a frame is due rather than
/// for a length of time, so that small delays don't add up.
/// </summary>
public sealed class FramePacer
{
    private const ulong FrameTime = 1_000_000_000 / 60;

    private ulong due;

    public void Wait()
    {
        var now = SDL3.SDL_GetTicksNS();
        due += FrameTime;
        // After a stall the lost frames are not made up for.
        if (due + FrameTime < now) due = now;
        else if (due > now) SDL3.SDL_DelayPrecise(due - now);
    }
}
