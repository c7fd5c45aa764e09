using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// The game finds songs, stories and radio shows by their numbers, so each needs one of its own. This is told before anything is made: of two with the
/// same number one would take the other's place.
/// </summary>
internal static partial class NumberCheck
{
    public static IReadOnlyList<Problem> FindMistakes(IEnumerable<SourceFile> sources)
    {
        var (problems, owners) = (new List<Problem>(), new Dictionary<string, SourceFile>());
        // Whoever came last has chosen a number that was taken.
        foreach (var source in sources.Where(static source => source.Is(SoundJobs.SongEnding, StoryJobs.Ending, RadioJobs.Ending))
            .OrderBy(static source => File.GetLastWriteTimeUtc(source.File)))
        {
            var cue = source.Is(SoundJobs.SongEnding) ? CueLine().Match(source.Text) : null;
            var number = cue?.Groups[1].Value ?? NumberOf(source);
            if (number.Length > 0 && !owners.TryAdd(Path.GetExtension(source.Path) + number, source))
                problems.Add(source.Wrong(cue is null ? 0 : source.Text.AsSpan(0, cue.Index).Count('\n') + 1,
                    $"{number} belongs to {Path.GetFileName(owners[Path.GetExtension(source.Path) + number].Path)}; take another number."));
            // A song without a cue is told with all else that it lacks.
            if (number.Length == 0 && cue is null)
                problems.Add(source.Wrong(0,
                    $"Its name must begin with its number, such as {(source.Is(StoryJobs.Ending) ? "350010101-the-shortcut.story" : "1-lost-and-found.radio")}."));
        }
        return problems;
    }

    /// <summary>With which the file's name begins; empty where none does.</summary>
    public static string NumberOf(SourceFile source) => FirstNumber().Match(Path.GetFileName(source.Path)).Value;

    [GeneratedRegex(@"^cue\s+(\S+)", RegexOptions.Multiline)]
    private static partial Regex CueLine();

    [GeneratedRegex(@"^\d+(?=[-.])")]
    private static partial Regex FirstNumber();
}
