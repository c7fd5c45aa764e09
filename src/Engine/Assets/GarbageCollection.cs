namespace Tivane.Engine;

/// <summary>Has the runtime look for what nobody holds.</summary>
public static class GarbageCollection
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Gives back all that is free to the system. It holds the frames for some hundredths of a second, which only a moment without movement bears.
    /// </summary>
    public static void Compact()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
    }

    /// <summary>Returns when all memory has been looked through, without stopping the frames for longer than usual. Not for the main thread.</summary>
    internal static void Run()
    {
        var (background, blocking) = Finished();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        var begin = Environment.TickCount64;
        while (Finished() == (background, blocking) && Environment.TickCount64 - begin < patience.TotalMilliseconds) Thread.Sleep(2);
        GC.WaitForPendingFinalizers();
    }

    private static (long Background, long Blocking) Finished() => (GC.GetGCMemoryInfo(GCKind.Background).Index, GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
}
