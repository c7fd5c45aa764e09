/*
 * Selects sources by their path's ending and turns each into a job that returns the bytes already
 * in memory under the same path.
 */
namespace Tivane.ContentBuilder;

/// <summary>Copies text files into the built content unchanged.</summary>
public static class TextJobs
{
    /// <summary>
    /// Matching is case-sensitive, so "a.TXT" is left out.
    /// </summary>
    public static readonly string[] Endings = [".scene", ".prefab", ".anim", ".asset", ".renderTexture", ".txt", ".csv", ".json", ".glsl", ".html"];

    public static IEnumerable<SourceFile> Texts(IEnumerable<SourceFile> sources) => sources.Where(source => source.Is(Endings));

    /// <summary>
    /// Evaluated lazily, so each enumeration creates the jobs anew.
    /// </summary>
    public static IEnumerable<Job> Copied(IEnumerable<SourceFile> sources) =>
        Texts(sources).Select(source => new Job(source.File, Fingerprint.Of(source.Bytes), () => [(source.Path, source.Bytes)]));
}
