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
        var address = Find("mallopt");
        if (address == 0) return;
        var set = (delegate* unmanaged<int, int, int>)address;
        _ = set(TrimThreshold, Kept);
        _ = set(MapThreshold, LeastOfItsOwn);
    }

    /// <summary>Gives back what has stayed nevertheless; loading leaves much of it.</summary>
    public static void Trim()
    {
        var address = Find("malloc_trim");
        if (address != 0) _ = ((delegate* unmanaged<nint, int>)address)(0);
    }

    /// <summary>Only this library has such functions; others need none.</summary>
    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, function, out var address)
            ? address : 0;
}
