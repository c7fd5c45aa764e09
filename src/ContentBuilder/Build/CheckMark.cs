using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>Remembers which content was last found without mistakes, beside its folder: looking it through takes longer than all else when nothing has changed.</summary>
/// <param name="file">Where that stands.</param>
/// <param name="fingerprints">Of all assets of the present content.</param>
/// <param name="sources">All files that the checks read, with those that no asset is made from.</param>
public sealed class CheckMark(string file, IReadOnlyDictionary<string, string> fingerprints, IReadOnlyList<SourceFile> sources)
{
    /// <summary>Of the content, and of the code that reads and checks it.</summary>
    private readonly string present = Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n',
        [
            Fingerprint.OfCodeWith(typeof(CheckMark)), Fingerprint.OfCodeWith(typeof(SampleServer.MasterCheck)), Fingerprint.OfCodeWith(typeof(Samples)), Fingerprint.OfCodeWith(typeof(TivaneConfig)), Fingerprint.OfCodeWith(typeof(Engine.Asset)),
            .. sources.Select(static source => source.Path),
            .. fingerprints.OrderBy(static pair => pair.Key, StringComparer.Ordinal).Select(static pair => $"{pair.Key} {pair.Value}"),
        ])));

    public bool IsGood => File.Exists(file) && File.ReadAllText(file) == present;

    public void Set() => File.WriteAllText(file, present);
}
