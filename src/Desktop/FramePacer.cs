using SDL;

namespace Tivane.Desktop;

/// <summary>
/// Limits the game to 60 frames per second, because parts of it count frames. It waits until the time at which the next frame is due, not for a fixed
/// duration, so that small delays don't add up.
/// </summary>
public sealed class FramePacer
{
    private const ulong FrameTime = 1_000_000_000 / 60;

    private ulong due;

    public void Wait()
    {
        var now = SDL3.SDL_GetTicksNS();
        due += FrameTime;
        // After a long delay, the missed frames are skipped, not caught up with.
        if (due + FrameTime < now) due = now;
        else if (due > now) SDL3.SDL_DelayPrecise(due - now);
    }
}
