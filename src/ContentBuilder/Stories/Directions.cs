namespace Tivane.ContentBuilder;

/// <summary>The words with which a line of a story is directed, divided by commas. Each is taken by what it means, in any order.</summary>
internal sealed class Directions(string text, StageNames names)
{
    private readonly List<string> left = [.. text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>What could have stood here, for whoever mistyped it.</summary>
    private readonly List<string> possible = [];

    /// <summary>The idols at the beginning: "Hinori", "Hinori and Rui"; behind them the first direction may follow without a comma.</summary>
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

    /// <summary>How the game calls the one thing of a kind that is named here, if any.</summary>
    /// <param name="kind">A kind of the stage's names.</param>
    /// <param name="owner">Whose own they may be: "pose Hinori wave 1".</param>
    public string? Take(string kind, string? owner = null)
    {
        possible.AddRange(names.All(kind)
            .Select(name => owner is not null && name.StartsWith(owner + " ", StringComparison.Ordinal) ? name[(owner.Length + 1)..] : name));
        for (var i = 0; i < left.Count; i++)
        {
            if (i + 1 < left.Count && names.Find(kind, $"{left[i]}, {left[i + 1]}") is { } both)
            {
                // "seaside, night" is a place of its own.
                left.RemoveRange(i, 2);
                return both;
            }
            if ((names.Find(kind, left[i]) ?? names.Find(kind, $"{owner} {left[i]}")) is not { } value) continue;
            left.RemoveAt(i);
            return value;
        }
        return null;
    }

    /// <summary>The same for a thing that must be named.</summary>
    public string Need(string kind) => Take(kind) ?? throw StoryMistake.Unknown(kind, left.FirstOrDefault() ?? "", names.All(kind));

    /// <summary>One of some words, if it stands here.</summary>
    public string? TakeOne(IEnumerable<string> words)
    {
        var known = words.ToArray();
        possible.AddRange(known);
        if (left.Find(known.Contains) is not { } word) return null;
        left.Remove(word);
        return word;
    }

    public bool Has(string word) => TakeOne([word]) is not null;

    /// <summary>The one of some names with which the line begins; the first direction may follow without a comma.</summary>
    public string? TakeFirst(IEnumerable<string> known)
    {
        if (left.Count == 0 || known.FirstOrDefault(name => left[0] == name || left[0].StartsWith(name + " ", StringComparison.Ordinal)) is not { } found)
            return null;
        left[0] = left[0][found.Length..].Trim();
        if (left[0].Length == 0) left.RemoveAt(0);
        return found;
    }

    /// <summary>Whatever comes next, such as a number.</summary>
    public string? Next()
    {
        if (left.Count == 0) return null;
        var word = left[0];
        left.RemoveAt(0);
        return word;
    }

    /// <summary>Nothing may be left that nobody has understood.</summary>
    public void End()
    {
        if (left.Count > 0) throw StoryMistake.Unknown("direction", left[0], possible.Distinct());
    }
}
