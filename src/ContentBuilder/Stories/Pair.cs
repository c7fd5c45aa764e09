using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// The two idols whom the player has chosen for a story that is written for several. The story calls them "First" and "Second". Lines for idols who
/// weren't chosen are left out.
/// </summary>
internal sealed partial record Pair(Performer First, Performer Second, IReadOnlyList<Performer> Asked)
{
    public const string Word = "pair";

    /// <summary>Returns all pairs that players can choose for the story, in both orders. The list is empty if the story has no line "pair".</summary>
    public static IReadOnlyList<Pair> In(string text)
    {
        Performer[] asked = [.. NamesIn(AskedLine().Match(text).Groups[1].Value).Select(Performer.Find).OfType<Performer>().Distinct()];
        return [.. from first in asked from second in asked where first != second select new Pair(first, second, asked)];
    }

    /// <exception cref="StoryMistake">The line names an unknown idol, or fewer than three idols.</exception>
    public static void Check(string asked)
    {
        if (NamesIn(asked).FirstOrDefault(static name => Performer.Find(name) is null) is { } unknown)
            throw StoryMistake.Unknown("idol", unknown, Performer.All.Select(static idol => idol.Name));
        if (NamesIn(asked).Distinct().Count() < 3) throw new StoryMistake("Name at least three idols, of whom two are chosen: pair Hinori Rui Kuko");
    }

    /// <summary>
    /// Returns the line with "First" and "Second" replaced by the names of the chosen idols, or null if the line belongs to an idol who wasn't
    /// chosen.
    /// </summary>
    public string? Cast(string line)
    {
        var end = line.IndexOf(':') is >= 0 and var colon ? colon : line.Length;
        var head = line[..end];
        if (head.StartsWith(Word, StringComparison.Ordinal)) return line;
        head = Roles().Replace(head, role => role.Value == nameof(First) ? First.Name : Second.Name);
        if (Asked.Any(idol => idol != First && idol != Second && Regex.IsMatch(head, $@"\b{idol.Name}\b"))) return null;
        return Company().Replace(head, company => Performer.Find(company.Groups[1].Value) is null ? company.Value : "") + line[end..];
    }

    /// <summary>Returns the ending that the story's id gets for this pair.</summary>
    public override string ToString() => $"-{First.Id}-{Second.Id}";

    private static string[] NamesIn(string line) => line.Split([' ', ',', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"^\s*pair\s+(.*)$", RegexOptions.Multiline)]
    private static partial Regex AskedLine();

    [GeneratedRegex(@"\b(First|Second)\b")]
    private static partial Regex Roles();

    /// <summary>
    /// Finds conditions such as "with Rui" in "Hinori joyful, with Rui: …". Such a line is played only if Rui is the other chosen idol.
    /// </summary>
    [GeneratedRegex(@",?\s*\bwith (\w+)")]
    private static partial Regex Company();
}
