namespace Tivane.Tests;

public static class Garbage
{
    /// <summary>How many bytes an action leaves each time. The runtime puts some aside too, on whatever thread it likes, but not every time.</summary>
    public static long Of(Action action)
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
