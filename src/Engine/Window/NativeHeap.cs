using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// The C library's memory, from which graphics drivers live. Left alone, it gives back to the system whatever a frame sets free, and the next
/// frame fetches it again page by page; with a driver that draws on the processor that took up to a third of the time.
/// </summary>
internal static unsafe class NativeHeap
{
    /// <summary>What the library calls its settings, and what they are given.</summary>
    private const int TrimThreshold = -1, MapThreshold = -3;
    private const int Kept = 16 << 20, LeastOfItsOwn = 1 << 20;

    /// <summary>Lets so much stay for the next frame. Large blocks, such as pictures, still come from the system and go back to it at once.</summary>
    public static void KeepFreed()
    {
        // Only this library has such settings; others need none.
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var library) || !NativeLibrary.TryGetExport(library, "mallopt", out var address)) return;
        var set = (delegate* unmanaged<int, int, int>)address;
        _ = set(TrimThreshold, Kept);
        _ = set(MapThreshold, LeastOfItsOwn);
    }
}
