namespace Tivane.ContentBuilder;

/// <summary>
/// Processes many items in parallel, within jobs that run in parallel themselves. A parallel LINQ query that keeps the order would wait until all its
/// threads have started; many such queries at once use up all threads and wait forever (a deadlock).
/// </summary>
internal static class SideBySide
{
    /// <summary>
    /// Returns the results in the order of the items. The calling thread works too, so the call makes progress even if no other thread is free.
    /// </summary>
    public static TResult[] Do<T, TResult>(IReadOnlyList<T> items, Func<T, TResult> work)
    {
        var results = new TResult[items.Count];
        Parallel.For(0, items.Count, at => results[at] = work(items[at]));
        return results;
    }
}
