namespace Tivane.ContentBuilder;

/// <summary>
/// The stage directions in one line of a story, separated by commas. Each method removes those that it understands from the line, in any order.
/// </summary>
internal sealed class Directions(string text, StageNames names)
{
    private readonly List<string> left = [.. text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>
    /// All stage directions that would have been valid in this line. The error message for a misspelt one suggests the most similar of them.
    /// </summary>
    private readonly List<string> possible = [];

    /// <summary>
    /// Removes the names of idols from the beginning of the line, such as "Hinori" or "Hinori and Rui", and returns these idols. The next stage
    /// direction may follow without a comma.
    /// </summary>
    public List<Performer> TakeIdols()
    {
        var found = new List<Performer>();
        if (left.Count == 0) return found;
        var words = left[0].Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        while (words.Count > 0 && Performer.Find(words[0]) is { } idol)
        {
            found.Add(idol);
            words.RemoveAt(0);
            if (words is not ["and", _, ..]) break;
            words.RemoveAt(0);
        }
        if (found.Count == 0) return found;
        if (words.Count > 0) left[0] = string.Join(' ', words);
        else left.RemoveAt(0);
        return found;
    }

    /// <summary>
    /// Removes the stage direction that is a name of the given kind, and returns the game's id for it. Returns null if the line has none.
    /// </summary>
    /// <param name="kind">A kind of names in <c>stage.names</c>, such as "mood".</param>
    /// <param name="owner">First name of an idol who may have names of her own, as in "pose Hinori wave 1".</param>
    public string? Take(string kind, string? owner = null)
    {
        possible.AddRange(names.All(kind)
            .Select(name => owner is not null && name.StartsWith(owner + " ", StringComparison.Ordinal) ? name[(owner.Length + 1)..] : name));
        for (var i = 0; i < left.Count; i++)
        {
            if (i + 1 < left.Count && names.Find(kind, $"{left[i]}, {left[i + 1]}") is { } both)
            {
                // Some names contain a comma themselves, such as the place "seaside, night". Then both parts are taken.
                left.RemoveRange(i, 2);
                return both;
            }
            if ((names.Find(kind, left[i]) ?? names.Find(kind, $"{owner} {left[i]}")) is not { } value) continue;
            left.RemoveAt(i);
            return value;
        }
        return null;
    }

    /// <summary>
    /// Removes the stage direction that is a name of the given kind, and returns the game's id for it. Throws an error if the line has none.
    /// </summary>
    public string Need(string kind) => Take(kind) ?? throw StoryMistake.Unknown(kind, left.FirstOrDefault() ?? "", names.All(kind));

    /// <summary>Removes one of the given words from the line and returns it. Returns null if the line contains none of them.</summary>
    public string? TakeOne(IEnumerable<string> words)
    {
        var known = words.ToArray();
        possible.AddRange(known);
        if (left.Find(known.Contains) is not { } word) return null;
        left.Remove(word);
        return word;
    }

    public bool Has(string word) => TakeOne([word]) is not null;

    /// <summary>
    /// If the line begins with one of the known names, removes the name and returns it. The next stage direction may follow without a comma.
    /// </summary>
    public string? TakeFirst(IEnumerable<string> known)
    {
        if (left.Count == 0 || known.FirstOrDefault(name => left[0] == name || left[0].StartsWith(name + " ", StringComparison.Ordinal)) is not { } found)
            return null;
        left[0] = left[0][found.Length..].Trim();
        if (left[0].Length == 0) left.RemoveAt(0);
        return found;
    }

    /// <summary>Removes the next stage direction and returns it, whatever it is (a number, for example). Returns null if none is left.</summary>
    public string? Next()
    {
        if (left.Count == 0) return null;
        var word = left[0];
        left.RemoveAt(0);
        return word;
    }

    /// <summary>Throws an error if the line still contains a stage direction, because that one is unknown or not valid here.</summary>
    public void End()
    {
        if (left.Count > 0) throw StoryMistake.Unknown("direction", left[0], possible.Distinct());
    }
}
