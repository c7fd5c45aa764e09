namespace QIR.CORVANTE;

/// <summary>Helper methods that combine two indexes of packages or packs into one.</summary>
public static class IndexJoin
{
    /// <summary>Returns a new dictionary with the entries of both.</summary>
    /// <exception cref="ArgumentException">Both dictionaries contain the same key.</exception>
    public static Dictionary<string, T> Join<T>(Dictionary<string, T> map, Dictionary<string, T> other)
    {
        var joined = new Dictionary<string, T>(map.Count + other.Count);
        foreach (var (key, value) in map) joined.Add(key, value);
        foreach (var (key, value) in other) joined.Add(key, value);
        return joined;
    }

    /// <summary>Returns the lower of two versions. If the first one is empty, returns the second.</summary>
    public static string JoinVersion(string? version, string? other) => string.IsNullOrEmpty(version) || !IsVersionUp(version, other) ? other ?? "" : version;

    public static bool IsVersion(string? version) => Version.TryParse(version, out _);

    /// <summary>Whether the first version is lower than the second. Both consist of two to four numbers.</summary>
    /// <exception cref="Exception">One of the texts is not a version.</exception>
    public static bool IsVersionUp(string? srcVersion, string? dstVersion) => Version.Parse(srcVersion!) < Version.Parse(dstVersion!);
}
