using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// The two who play a story that is written for several idols. "First" and "Second" are their names in it, and all that concerns somebody else
/// of those who were asked is left out.
/// </summary>
internal sealed partial record Pair(Performer First, Performer Second, IReadOnlyList<Performer> Asked)
{
    public const string Word = "pair";

    /// <summary>All that can be chosen, in either order; none in a story without such a choice.</summary>
    public static IReadOnlyList<Pair> In(string text)
    {
        Performer[] asked = [.. NamesIn(AskedLine().Match(text).Groups[1].Value).Select(Performer.Find).OfType<Performer>().Distinct()];
        return [.. from first in asked from second in asked where first != second select new Pair(first, second, asked)];
    }

    /// <exception cref="StoryMistake">Somebody unknown was asked, or nobody can be chosen.</exception>
    public static void Check(string asked)
    {
        if (NamesIn(asked).FirstOrDefault(static name => Performer.Find(name) is null) is { } unknown)
            throw StoryMistake.Unknown("idol", unknown, Performer.All.Select(static idol => idol.Name));
        if (NamesIn(asked).Distinct().Count() < 3) throw new StoryMistake("Name at least three idols, of whom two are chosen: pair Hinori Rui Kuko");
    }

    /// <summary>A line as these two play it, or none when it is for others.</summary>
    public string? Cast(string line)
    {
        var end = line.IndexOf(':') is >= 0 and var colon ? colon : line.Length;
        var head = line[..end];
        if (head.StartsWith(Word, StringComparison.Ordinal)) return line;
        head = Roles().Replace(head, role => role.Value == nameof(First) ? First.Name : Second.Name);
        if (Asked.Any(idol => idol != First && idol != Second && Regex.IsMatch(head, $@"\b{idol.Name}\b"))) return null;
        return Company().Replace(head, company => Performer.Find(company.Groups[1].Value) is null ? company.Value : "") + line[end..];
    }

    /// <summary>Tells the scripts of one story apart.</summary>
    public override string ToString() => $"-{First.Id}-{Second.Id}";

    private static string[] NamesIn(string line) => line.Split([' ', ',', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"^\s*pair\s+(.*)$", RegexOptions.Multiline)]
    private static partial Regex AskedLine();

    [GeneratedRegex(@"\b(First|Second)\b")]
    private static partial Regex Roles();

    /// <summary>"Hinori joyful, with Rui: …" is heard only when both go.</summary>
    [GeneratedRegex(@",?\s*\bwith (\w+)")]
    private static partial Regex Company();
}
