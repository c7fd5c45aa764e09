using Tivane.Art.Catalogue;

namespace Tivane.ContentBuilder;

/// <summary>The game's content: what it is made of, and what looks it through.</summary>
public static class Content
{
    private static readonly IContentCheck[] Checks = [new SceneCheck()];

    /// <summary>Brings a folder up to date. Returns all mistakes at once.</summary>
    public static IReadOnlyList<Problem> Build(string sourceFolder, Builder builder)
    {
        var sources = SourceFile.In(sourceFolder);
        var problems = builder.Build([.. TextJobs.Copied(sources), .. PictureJobs.Decoded(sources), .. PictureJobs.Drawn(Picture.All), FontBuilder.Job]);
        SourceFile[] texts = [.. TextJobs.Texts(sources)];
        return [.. problems, .. Checks.SelectMany(check => check.Check(texts, builder.Paths))];
    }
}
