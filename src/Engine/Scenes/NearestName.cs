namespace Tivane.Engine;

/// <summary>Finds what a mistyped name was probably meant to be, for messages.</summary>
public static class NearestName
{
    /// <summary>"; did you mean 'sprite'?", or nothing where no name comes near.</summary>
    public static string Hint(string typed, IEnumerable<string> names) => Find(typed, names) is { } name ? $"; did you mean '{name}'?" : "";

    public static string? Find(string typed, IEnumerable<string> names)
    {
        string? best = null;
        var most = Math.Max(1, (typed.Length + 1) / 3);
        var least = most + 1;
        foreach (var name in names)
        {
            // Half of a name typed right is near enough: 'font' for 'fontSize'.
            var isPart = Math.Min(name.Length, typed.Length) * 2 >= Math.Max(name.Length, typed.Length)
                && (name.Contains(typed, StringComparison.OrdinalIgnoreCase) || typed.Contains(name, StringComparison.OrdinalIgnoreCase));
            var distance = isPart ? Math.Min(most, Distance(typed, name)) : Distance(typed, name);
            if (distance >= least) continue;
            (best, least) = (name, distance);
        }
        return best;
    }

    /// <summary>How many letters must be changed, added or left out; capitals don't count.</summary>
    private static int Distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (var j = 0; j <= b.Length; j++) row[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var same = char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]);
                var distance = Math.Min(Math.Min(row[j], row[j - 1]) + 1, diagonal + (same ? 0 : 1));
                (diagonal, row[j]) = (row[j], distance);
            }
        }
        return row[b.Length];
    }
}
