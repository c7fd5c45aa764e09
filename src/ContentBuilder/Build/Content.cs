using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Builds all assets of the client from the source folder, and checks scenes, texts and tables for mistakes.</summary>
public static class Content
{
    private static readonly IContentCheck[] Checks = [new TextCheck(), new SceneCheck(), new TableCheck()];

    /// <summary>Builds all assets whose sources have changed. Returns all mistakes found in the content, not only the first.</summary>
    public static IReadOnlyList<Problem> Build(string sourceFolder, Builder builder)
    {
        var sources = SourceFile.In(sourceFolder);
        // A PNG file with the same path as a picture drawn by code stops the build here. Otherwise the texture atlas of that picture would fail, and
        // then every scene that uses another picture of the atlas.
        if (PictureJobs.FindDrawn(sources) is { Count: > 0 } drawn) return drawn;
        var (stories, mistakes) = StoryJobs.Read(sources);
        var (shows, slips) = RadioJobs.Read(sources);
        IReadOnlyList<Problem> problems =
        [
            .. mistakes, .. slips,
            .. builder.Build(
            [
                // Jobs that take long are first in this list; as the last one, such a job would run alone while the other processors are idle.
                FontBuilder.Job, .. PictureJobs.Drawn(), .. PictureJobs.Decoded(sources),
                .. TextJobs.Copied(sources), .. MiniCharacterJobs.All, .. SoundJobs.Assets(sources), .. StoryJobs.Assets(stories, sources),
                .. RadioJobs.Assets(shows),
            ]),
        ];
        var mark = new CheckMark(builder.Beside(".checked"), builder.ExactHashes, sources);
        if (problems.Count == 0 && mark.IsGood) return [];
        // Files with mistakes are left out, because the texts of their spoken lines can't be read.
        SourceFile[] texts = [.. TextJobs.Texts(sources), .. RadioJobs.Texts(shows),
            .. SoundJobs.Texts(sources.Where(source => problems.All(problem => problem.File != source.File)))];
        // If a text file can't be parsed, only the text check runs: the others would report every use of a text from that file as a mistake.
        var checks = TextFiles.In(texts).All(TextFiles.CanBeRead) ? Checks : Checks.Where(static check => check is TextCheck);
        problems = [.. problems, .. Misnamed(sources), .. checks.SelectMany(check => check.Check(texts, builder.Paths))];
        if (problems.Count == 0) mark.Set();
        return problems;
    }

    /// <summary>
    /// Reports files whose extension looks like a misspelt one, such as ".scen". Files of other types are allowed, for example the drawing from which
    /// a PNG file was exported.
    /// </summary>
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
