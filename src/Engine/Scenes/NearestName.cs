namespace Tivane.Engine;

/// <summary>Finds what a mistyped name was probably meant to be, for messages.</summary>
public static class NearestName
{
    /// <summary>"; did you mean 'sprite'?", or nothing where no name comes near.</summary>
    public static string Hint(string typed, IEnumerable<string> names) => Find(typed, names) is { } name ? $"; did you mean '{name}'?" : "";

    /// <summary>The hint, or else another end of the sentence.</summary>
    public static string HintOr(string otherwise, string typed, IEnumerable<string> names) => Hint(typed, names) is { Length: > 0 } hint ? hint : otherwise;

    public static string? Find(string typed, IEnumerable<string> names)
    {
        if (typed.Length == 0) return null;
        string? best = null;
        var most = Math.Max(1, (typed.Length + 1) / 3);
        var least = most + 1;
        foreach (var name in names)
        {
            if (name.Length == 0) continue;
            // Half of a name typed right is near enough: 'font' for 'fontSize'.
            var isPart = Math.Min(name.Length, typed.Length) * 2 >= Math.Max(name.Length, typed.Length)
                && (name.Contains(typed, StringComparison.OrdinalIgnoreCase) || typed.Contains(name, StringComparison.OrdinalIgnoreCase));
            var distance = isPart ? Math.Min(most, Distance(typed, name)) : Distance(typed, name);
            if (distance >= least) continue;
            (best, least) = (name, distance);
        }
        return best;
    }

    /// <summary>How many letters must be changed, added, left out or swapped with the next; capitals don't count.</summary>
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
