/*
 * Parses the list once, in the constructor, into one dictionary for each kind; afterwards the
 * lookups only read them. A line with a mistake goes to the caller's list of problems and is
 * skipped, so the other names stay usable. StoryJobs.Read creates one instance and passes it to
 * the reader of each story.
 */
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Reads <c>stage.names</c>: everything that stories can name, with the game's id for it, as in "place seaside 1".</summary>
internal sealed class StageNames
{
    public const string FileName = "Stories/stage.names";

    private static readonly string[] Kinds =
        ["place", "still", "picture", "dress", "pose", "mood", "overlay", "motion", "balloon", "weather", "look", "music", "noise"];

    /// <summary>
    /// Filled with an empty dictionary for each kind up front, so a kind that is missing here is a
    /// mistake in the line.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, string>> names =
        Kinds.ToDictionary(static kind => kind, static _ => new Dictionary<string, string>());

    public StageNames(SourceFile? source, ICollection<Problem> problems)
    {
        // Without a source, the text is one empty line, which is skipped below, so source is never
        // null where a problem is reported.
        foreach (var (line, number) in (source?.Text ?? "").ReplaceLineEndings("\n").Split('\n').Select(static (line, index) => (line.Trim(), index + 1)))
        {
            if (line.Length == 0 || line[0] == '#') continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 3)
                problems.Add(source!.Wrong(number, "Write a kind, a name, and the game's id for it, such as: place seaside 1"));
            else if (!names.TryGetValue(words[0], out var kind))
                problems.Add(source!.Wrong(number,
                    $"There is no kind '{words[0]}'{NearestName.HintOr($". There are: {string.Join(", ", Kinds)}.", words[0], Kinds)}"));
            else if (!kind.TryAdd(string.Join(' ', words[1..^1]), words[^1]))
                problems.Add(source!.Wrong(number, $"There is a {words[0]} of this name already; give one of them another."));
        }
    }

    /// <summary>
    /// Returns null for an unknown name, but throws for a kind that isn't in Kinds.
    /// </summary>
    public string? Find(string kind, string name) => names[kind].GetValueOrDefault(name);

    public IReadOnlyCollection<string> All(string kind) => names[kind].Keys;

    /// <summary>Returns the game's ids for all names of this kind.</summary>
    public IReadOnlyCollection<string> Values(string kind) => names[kind].Values;
}
