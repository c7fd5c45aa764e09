using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>
/// Remembers which content was last found without mistakes, beside its folder: looking it through takes longer than all else when nothing has changed.
/// </summary>
/// <param name="file">Where that stands.</param>
/// <param name="fingerprints">Of all assets of the present content.</param>
/// <param name="sources">All files that the checks read, with those that no asset is made from.</param>
public sealed class CheckMark(string file, IReadOnlyDictionary<string, string> fingerprints, IReadOnlyList<SourceFile> sources)
{
    /// <summary>One class of each assembly whose code reads and checks the content.</summary>
    private static readonly Type[] Readers = [typeof(CheckMark), typeof(SampleServer.MasterCheck), typeof(Samples), typeof(TivaneConfig), typeof(Engine.Asset)];

    /// <summary>Of the content, and of that code.</summary>
    private readonly string present = Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n',
        [
            .. Readers.Select(Fingerprint.OfCodeWith),
            .. sources.Select(static source => source.Path),
            .. fingerprints.OrderBy(static pair => pair.Key, StringComparer.Ordinal).Select(static pair => $"{pair.Key} {pair.Value}"),
        ])));

    public bool IsGood => File.Exists(file) && File.ReadAllText(file) == present;

    public void Set() => File.WriteAllText(file, present);
}
