using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>The game's content: what it is made of, and what looks it through.</summary>
public static class Content
{
    private static readonly IContentCheck[] Checks = [new TextCheck(), new SceneCheck(), new TableCheck()];

    /// <summary>Brings a folder up to date. Returns all mistakes at once.</summary>
    public static IReadOnlyList<Problem> Build(string sourceFolder, Builder builder)
    {
        var sources = SourceFile.In(sourceFolder);
        // The atlas of such a picture would fail, and every scene that shows another one from it.
        if (PictureJobs.FindDrawn(sources) is { Count: > 0 } drawn) return drawn;
        var (stories, mistakes) = StoryJobs.Read(sources);
        var (shows, slips) = RadioJobs.Read(sources);
        IReadOnlyList<Problem> problems =
        [
            .. mistakes, .. slips,
            .. builder.Build(
            [
                // One that takes long must not be the last.
                FontBuilder.Job, .. PictureJobs.Drawn(), .. PictureJobs.Decoded(sources),
                .. TextJobs.Copied(sources), .. MiniCharacterJobs.All, .. SoundJobs.Assets(sources), .. StoryJobs.Assets(stories, sources),
                .. RadioJobs.Assets(shows),
            ]),
        ];
        var mark = new CheckMark(builder.Beside(".checked"), builder.Fingerprints, sources);
        if (problems.Count == 0 && mark.IsGood) return [];
        SourceFile[] texts = [.. TextJobs.Texts(sources), .. RadioJobs.Texts(shows),
            .. SoundJobs.Texts(sources.Where(source => problems.All(problem => problem.File != source.File)))];
        // Scenes and tables would miss all that stands in a text file which can't be read.
        var checks = TextFiles.In(texts).All(TextFiles.CanBeRead) ? Checks : Checks.Where(static check => check is TextCheck);
        problems = [.. problems, .. Misnamed(sources), .. checks.SelectMany(check => check.Check(texts, builder.Paths))];
        if (problems.Count == 0) mark.Set();
        return problems;
    }

    /// <summary>Other files may lie there too, such as the drawing that a picture was exported from.</summary>
    private static IEnumerable<Problem> Misnamed(IEnumerable<SourceFile> sources)
    {
        string[] endings = [.. TextJobs.Endings, ".png", SoundJobs.SongEnding, SoundJobs.LinesEnding, StoryJobs.Ending, RadioJobs.Ending];
        return from source in sources
               let ending = Path.GetExtension(source.Path)
               where !source.Is(endings) && !ending.EndsWith('~')
               let hint = NearestName.Hint(ending, endings)
               where hint.Length > 0
               select source.Wrong(0, $"the game reads no files that end with {ending}{hint}");
    }
}
