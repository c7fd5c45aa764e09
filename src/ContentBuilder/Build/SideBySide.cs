namespace Tivane.ContentBuilder;

/// <summary>
/// Work on many things at once, within jobs that are done at once themselves. An ordered query would wait until each of its threads has begun:
/// many such queries take all threads from each other, and wait forever.
/// </summary>
internal static class SideBySide
{
    /// <summary>
    /// The results in the order of the items, whoever finishes first. The calling thread takes part, so that this goes on even if no other one is free.
    /// </summary>
    public static TResult[] Do<T, TResult>(IReadOnlyList<T> items, Func<T, TResult> work)
    {
        var results = new TResult[items.Count];
        Parallel.For(0, items.Count, at => results[at] = work(items[at]));
        return results;
    }
}
