using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>
/// Stores a hash of the content that has last passed all checks, in a file beside the folder of the built content. As long as the hash is the same,
/// the checks are skipped, because they take longer than all the rest of a build without changes.
/// </summary>
/// <param name="file">Path of the file that stores the hash.</param>
/// <param name="fingerprints">For each built asset, by its path: a hash of everything it was made from.</param>
/// <param name="sources">All source files, including those that no asset is made from. Only their paths are used.</param>
public sealed class CheckMark(string file, IReadOnlyDictionary<string, string> fingerprints, IReadOnlyList<SourceFile> sources)
{
    /// <summary>
    /// One class from each assembly whose code reads or checks the content. After a change in one of these assemblies, the content is checked again.
    /// </summary>
    private static readonly Type[] Readers = [typeof(CheckMark), typeof(SampleServer.MasterCheck), typeof(Samples), typeof(TivaneConfig), typeof(Engine.Asset)];

    /// <summary>Hash of the current content and of the code that checks it.</summary>
    private readonly string present = Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n',
        [
            .. Readers.Select(Fingerprint.OfCodeWith),
            .. sources.Select(static source => source.Path),
            .. fingerprints.OrderBy(static pair => pair.Key, StringComparer.Ordinal).Select(static pair => $"{pair.Key} {pair.Value}"),
        ])));

    public bool IsGood => File.Exists(file) && File.ReadAllText(file) == present;

    public void Set() => File.WriteAllText(file, present);
}
