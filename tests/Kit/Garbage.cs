namespace Tivane.Tests;

public static class Garbage
{
    /// <summary>
    /// Returns how many bytes an action allocates. Takes the lowest of up to five measurements, because the runtime sometimes allocates memory of its
    /// own on the same thread.
    /// </summary>
    public static long BytesAllocatedBy(Action action)
    {
        var least = long.MaxValue;
        for (var round = 0; round < 5 && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
