namespace Tivane.ContentBuilder;

/// <summary>
/// Everything that travels in packs: sounds and movies. Each job makes its files under the paths by which the game asks for them, such as
/// "Se/Se.acb" and "Movie/Live/1.usm".
/// </summary>
public static class PackContent
{
    /// <param name="sourceFolder">The folder <c>content/</c>.</param>
    /// <param name="lineFolder">Keeps what has been spoken for stories and on the radio.</param>
    public static IEnumerable<Job> In(string sourceFolder, string lineFolder)
    {
        var sources = SourceFile.In(sourceFolder);
        return [.. SoundJobs.CueSheets(sources), .. StoryJobs.Voices(sources, lineFolder), .. RadioJobs.Voices(sources, lineFolder), .. MovieJobs.All(sources)];
    }

    /// <summary>Packs that also come with the application, so that it can be heard before anything is fetched.</summary>
    public static bool IsBuiltIn(PackDraft pack) => pack.Name is "se-se" or "bgm-651000001" || pack.Name.StartsWith("voice-system-", StringComparison.Ordinal);
}
