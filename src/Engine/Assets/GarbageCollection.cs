namespace Tivane.Engine;

/// <summary>Has the runtime look for what nobody holds, without stopping the frames for longer than usual.</summary>
internal static class GarbageCollection
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    /// <summary>Returns when all memory has been looked through. Not for the main thread.</summary>
    public static void Run()
    {
        var (background, blocking) = Finished();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        var begin = Environment.TickCount64;
        while (Finished() == (background, blocking) && Environment.TickCount64 - begin < patience.TotalMilliseconds) Thread.Sleep(2);
        GC.WaitForPendingFinalizers();
    }

    private static (long Background, long Blocking) Finished() => (GC.GetGCMemoryInfo(GCKind.Background).Index, GC.GetGCMemoryInfo(GCKind.FullBlocking).Index);
}
