using System.Reflection;
using System.Xml.Linq;
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.SampleServer;

namespace Tivane.ContentBuilder;

/// <summary>What the builder and the client have to agree on, so that the client finds and reads the indexes.</summary>
public sealed record DeliverySettings
{
    /// <summary>
    /// Two to four numbers, the same for all indexes. Raised with what is published: a client whose built-in copies are of a lower version
    /// fetches them anew.
    /// </summary>
    public string ContentVersion { get; init; } = "1.0";

    /// <summary>The client asks for the indexes that belong to its own version.</summary>
    public string ApplicationVersion { get; init; } =
        typeof(DeliverySettings).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+')[0];

    public string AssetEncryptKey { get; init; } = "";
    public string AssetEncryptIv { get; init; } = "";
    public string VerdoEncryptKey { get; init; } = "";
    public string VerdoEncryptIv { get; init; } = "";

    public string HostedPackageFolder => $"AssetBundle/{GameServer.ContentPlatform}";

    public string HostedPackFolder => $"Pack/{GameServer.ContentPlatform}";

    /// <summary>Reads the keys from the configuration that the client carries.</summary>
    /// <param name="sourceFolder">The folder <c>content/</c>.</param>
    public static DeliverySettings In(string sourceFolder)
    {
        var provider = XElement.Load(Path.Combine(sourceFolder, nameof(TivaneConfigProvider) + ".asset"));
        var config = XElement.Load(Path.Combine(sourceFolder, (string)provider.Attribute("configSource")!));
        string Text(string name) => (string?)config.Attribute(name) ?? "";
        return new()
        {
            AssetEncryptKey = Text(nameof(TivaneConfig.AssetEncryptKey)), AssetEncryptIv = Text(nameof(TivaneConfig.AssetEncryptIv)),
            VerdoEncryptKey = Text(nameof(TivaneConfig.VerdoEncryptKey)), VerdoEncryptIv = Text(nameof(TivaneConfig.VerdoEncryptIv)),
        };
    }

    /// <summary>An index as a file, encrypted when there is a key.</summary>
    public byte[] Write(AssetIndex index) => Write(index, AssetEncryptKey, AssetEncryptIv);

    public byte[] Write(VerdoIndex index) => Write(index, VerdoEncryptKey, VerdoEncryptIv);

    private static byte[] Write<T>(T index, string key, string iv) where T : class =>
        IndexFile.Write(index, key.Length > 0 && iv.Length > 0, key, iv, Lz4Wrap.Wrap);
}
