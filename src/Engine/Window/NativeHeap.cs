using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Adjusts the memory allocation of the C library, which graphics drivers use. By default, it returns memory that was freed in a frame to the
/// operating system, and requests it again page by page in the next frame. Without a graphics card, this took up to a third of a frame's time.
/// </summary>
internal static unsafe class NativeHeap
{
    /// <summary>Numbers of two settings in the C library: M_TRIM_THRESHOLD and M_MMAP_THRESHOLD.</summary>
    private const int TrimThreshold = -1, MapThreshold = -3;
    /// <summary>
    /// Values in bytes for two settings in the C library: how much free memory it keeps, and the size from which it requests a block separately from
    /// the operating system.
    /// </summary>
    private const int KeptBytes = 16 << 20, LeastSeparateBytes = 1 << 20;

    /// <summary>
    /// Keeps up to 16 MB of freed memory for the next frame. Blocks of 1 MB or more, such as pictures, are still returned to the operating system at
    /// once.
    /// </summary>
    public static void KeepFreed()
    {
        var address = Find("mallopt");
        if (address == 0) return;
        var set = (delegate* unmanaged<int, int, int>)address;
        _ = set(TrimThreshold, KeptBytes);
        _ = set(MapThreshold, LeastSeparateBytes);
    }

    /// <summary>Returns all free memory to the operating system, for example after loading, which leaves a lot of it.</summary>
    public static void Trim()
    {
        var address = Find("malloc_trim");
        if (address != 0) _ = ((delegate* unmanaged<nint, int>)address)(0);
    }

    /// <summary>
    /// Returns the address of a function in GNU's C library; 0 on systems with another library, which don't have these functions and don't need them.
    /// </summary>
    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, function, out var address)
            ? address : 0;
}
