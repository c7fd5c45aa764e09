namespace QIR.CORVANTE;

/// <summary>The rules by which one index is appended to another.</summary>
public static class IndexJoin
{
    /// <summary>A new map with the pairs of both.</summary>
    /// <exception cref="ArgumentException">Both have the same key.</exception>
    public static Dictionary<string, T> Join<T>(Dictionary<string, T> map, Dictionary<string, T> other)
    {
        var joined = new Dictionary<string, T>(map.Count + other.Count);
        foreach (var (key, value) in map) joined.Add(key, value);
        foreach (var (key, value) in other) joined.Add(key, value);
        return joined;
    }

    /// <summary>The lower of both, or the other's where there was none yet.</summary>
    public static string JoinVersion(string? version, string? other) => string.IsNullOrEmpty(version) || !IsVersionUp(version, other) ? other ?? "" : version;

    public static bool IsVersion(string? version) => Version.TryParse(version, out _);

    /// <summary>Whether the first version is lower than the second. Both consist of two to four numbers.</summary>
    /// <exception cref="Exception">One of them is no version.</exception>
    public static bool IsVersionUp(string? srcVersion, string? dstVersion) => Version.Parse(srcVersion!) < Version.Parse(dstVersion!);
}
