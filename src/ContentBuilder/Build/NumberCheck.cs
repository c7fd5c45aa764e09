using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// Checks that no two songs, stories or radio shows have the same number, because the game finds them by it. Program.cs runs the check before it
/// builds anything: otherwise one file would overwrite the other's result.
/// </summary>
internal static partial class NumberCheck
{
    public static IReadOnlyList<Problem> FindMistakes(IEnumerable<SourceFile> sources)
    {
        var (problems, owners) = (new List<Problem>(), new Dictionary<string, SourceFile>());
        // Files are sorted by date, so that the error is reported for the newer file with a duplicate number.
        foreach (var source in sources.Where(static source => source.Is(SoundJobs.SongEnding, StoryJobs.Ending, RadioJobs.Ending))
            .OrderBy(static source => File.GetLastWriteTimeUtc(source.File)))
        {
            var cue = source.Is(SoundJobs.SongEnding) ? CueLine().Match(source.Text) : null;
            var number = cue?.Groups[1].Value ?? NumberOf(source);
            if (number.Length > 0 && !owners.TryAdd(Path.GetExtension(source.Path) + number, source))
                problems.Add(source.Wrong(cue is null ? 0 : source.Text.AsSpan(0, cue.Index).Count('\n') + 1,
                    $"{number} belongs to {Path.GetFileName(owners[Path.GetExtension(source.Path) + number].Path)}; take another number."));
            // A song without a number isn't reported here: the song reader reports it together with everything else that is missing in the song.
            if (number.Length == 0 && cue is null)
                problems.Add(source.Wrong(0,
                    $"Its name must begin with its number, such as {(source.Is(StoryJobs.Ending) ? "350010101-the-shortcut.story" : "1-lost-and-found.radio")}."));
        }
        return problems;
    }

    /// <summary>Returns the number at the beginning of the file's name, or an empty string if there is none.</summary>
    public static string NumberOf(SourceFile source) => FirstNumber().Match(Path.GetFileName(source.Path)).Value;

    [GeneratedRegex(@"^cue\s+(\S+)", RegexOptions.Multiline)]
    private static partial Regex CueLine();

    [GeneratedRegex(@"^\d+(?=[-.])")]
    private static partial Regex FirstNumber();
}
