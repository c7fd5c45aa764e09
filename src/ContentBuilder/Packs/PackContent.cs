namespace Tivane.ContentBuilder;

/// <summary>
/// Lists the jobs that build the contents of all packs: sounds and movies. Each file gets the path by which the game loads it, such as "Se/Se.acb" or
/// "Movie/Live/610000001_calm.usm".
/// </summary>
public static class PackContent
{
    /// <param name="sourceFolder">Path of the folder <c>content/</c>.</param>
    /// <param name="lineFolder">
    /// Folder that keeps the generated voices of stories and radio shows, so that only changed lines are generated again.
    /// </param>
    public static IEnumerable<Job> In(string sourceFolder, string lineFolder)
    {
        var sources = SourceFile.In(sourceFolder);
        return [.. SoundJobs.CueSheets(sources), .. StoryJobs.Voices(sources, lineFolder), .. RadioJobs.Voices(sources, lineFolder), .. MovieJobs.All(sources)];
    }

    /// <summary>
    /// Whether a pack is also shipped with the application: the sound effects, music and voices that play before anything has been downloaded.
    /// </summary>
    public static bool IsBuiltIn(PackDraft pack) => pack.Name is "se-se" or "bgm-651000001" || pack.Name.StartsWith("voice-system-", StringComparison.Ordinal);
}
