using System.Collections;

namespace QIR.CORVANTE;

public static class CollectionHelper
{
    /// <summary>One element by chance; the empty value of an empty sequence.</summary>
    public static T? RandomGet<T>(this IEnumerable<T> source) => source.OrderBy(static _ => NewGuid()).FirstOrDefault();

    public static void ForEach<T>(this IEnumerable<T> source, Action<T> action)
    {
        foreach (var element in source) action(element);
    }

    /// <summary>Converts each element when it is enumerated.</summary>
    public static IEnumerable<T> Convert<T>(this IEnumerable source, Func<object?, T> converter)
    {
        foreach (var element in source) yield return converter(element);
    }

    /// <summary>The elements by key, in the order in which each key first comes up.</summary>
    public static Dictionary<TKey, List<T>> GroupByDictionary<T, TKey>(this IEnumerable<T> source, Func<T, TKey> keyOf) where TKey : notnull =>
        source.GroupBy(keyOf).ToDictionary(static group => group.Key, static group => group.ToList());

    /// <summary>From the game's own chance, so that a run on the manual clock repeats.</summary>
    private static Guid NewGuid()
    {
        Span<byte> bytes = stackalloc byte[16];
        Game.Random.NextBytes(bytes);
        return new Guid(bytes);
    }
}
