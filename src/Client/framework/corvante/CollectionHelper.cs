using System.Collections;

namespace QIR.CORVANTE;

public static class CollectionHelper
{
    /// <summary>Returns a random element, or the type's default value when the sequence is empty.</summary>
    public static T? RandomGet<T>(this IEnumerable<T> source) => source.OrderBy(static _ => NewGuid()).FirstOrDefault();

    public static void ForEach<T>(this IEnumerable<T> source, Action<T> action)
    {
        foreach (var element in source) action(element);
    }

    /// <summary>Converts the elements lazily: each is converted when it is enumerated.</summary>
    public static IEnumerable<T> Convert<T>(this IEnumerable source, Func<object?, T> converter)
    {
        foreach (var element in source) yield return converter(element);
    }

    /// <summary>Groups the elements by the key that <paramref name="keyOf"/> returns. Keys and elements keep the order of the source.</summary>
    public static Dictionary<TKey, List<T>> GroupByDictionary<T, TKey>(this IEnumerable<T> source, Func<T, TKey> keyOf) where TKey : notnull =>
        source.GroupBy(keyOf).ToDictionary(static group => group.Key, static group => group.ToList());

    /// <summary>
    /// Creates a random GUID with the game's own random generator. In tests that generator has a fixed seed, so their results are always the same.
    /// </summary>
    private static Guid NewGuid()
    {
        Span<byte> bytes = stackalloc byte[16];
        Game.Random.NextBytes(bytes);
        return new Guid(bytes);
    }
}
