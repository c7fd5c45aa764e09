namespace Tivane.Engine;

/// <summary>Runs the .NET garbage collection on request.</summary>
public static class GarbageCollection
{
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Collects garbage and returns all free memory to the operating system. This blocks the game for some hundredths of a second, so it should be
    /// called only while nothing moves on the screen.
    /// </summary>
    public static void Compact()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
    }

    /// <summary>
    /// Runs a full garbage collection and waits for its end. It hardly interrupts the other threads. Must not be called on the main thread, which
    /// would wait for up to 5 seconds.
    /// </summary>
    internal static void Run()
    {
        var (background, blocking) = Finished();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        var begin = Environment.TickCount64;
        // GC.Collect returns before the collection has finished.
        while (Finished() == (background, blocking) && Environment.TickCount64 - begin < timeout.TotalMilliseconds) Thread.Sleep(2);
        GC.WaitForPendingFinalizers();
    }

    /// <summary>Returns the numbers of the last finished collections. One of them changes when another collection has finished.</summary>
    private static (long Background, long Blocking) Finished() => (GC.GetGCMemoryInfo(GCKind.Background).Index, GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
}
