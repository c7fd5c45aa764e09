namespace Tivane.Engine;

/// <summary>Finds the existing name that is most similar to a mistyped one, for suggestions in error messages.</summary>
public static class NearestName
{
    /// <summary>Returns "; did you mean 'sprite'?" to be appended to an error message, or "" if no name is similar.</summary>
    public static string Hint(string typed, IEnumerable<string> names) => Find(typed, names) is { } name ? $"; did you mean '{name}'?" : "";

    /// <summary>
    /// Returns the suggestion for a mistyped name, or <paramref name="otherwise"/> if no name is similar. Either is appended to an error message.
    /// </summary>
    public static string HintOr(string otherwise, string typed, IEnumerable<string> names) => Hint(typed, names) is { Length: > 0 } hint ? hint : otherwise;

    public static string? Find(string typed, IEnumerable<string> names)
    {
        if (typed.Length == 0) return null;
        string? best = null;
        // A name counts as similar if at most about a third of the letters differ.
        var most = Math.Max(1, (typed.Length + 1) / 3);
        var least = most + 1;
        foreach (var name in names)
        {
            if (name.Length == 0) continue;
            // One name that contains the other counts as similar if it is at most twice as long, such as 'font' and 'fontSize'.
            var isPart = Math.Min(name.Length, typed.Length) * 2 >= Math.Max(name.Length, typed.Length)
                && (name.Contains(typed, StringComparison.OrdinalIgnoreCase) || typed.Contains(name, StringComparison.OrdinalIgnoreCase));
            var distance = isPart ? Math.Min(most, Distance(typed, name)) : Distance(typed, name);
            if (distance >= least) continue;
            (best, least) = (name, distance);
        }
        return best;
    }

    /// <summary>
    /// Edit distance of two names: the number of letters to replace, insert, delete or swap with the next one. Capitals don't matter.
    /// </summary>
    private static int Distance(string a, string b)
    {
        (a, b) = (a.ToLowerInvariant(), b.ToLowerInvariant());
        var steps = new int[a.Length + 1, b.Length + 1];
        for (var i = 0; i <= a.Length; i++)
            for (var j = 0; j <= b.Length; j++)
            {
                if (i == 0 || j == 0)
                {
                    steps[i, j] = i + j;
                    continue;
                }
                var changed = steps[i - 1, j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1);
                steps[i, j] = Math.Min(changed, Math.Min(steps[i - 1, j], steps[i, j - 1]) + 1);
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1]) steps[i, j] = Math.Min(steps[i, j], steps[i - 2, j - 2] + 1);
            }
        return steps[a.Length, b.Length];
    }
}
