using System.Xml.Linq;
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.Engine;
using Tivane.SampleServer;

namespace Tivane.ContentBuilder;

/// <summary>
/// Settings for the index files, which list all packages and packs. They have to match the client's, so that it finds the index files and can decrypt
/// them.
/// </summary>
public sealed record DeliverySettings
{
    /// <summary>With this <see cref="ContentVersion"/> in an index, every client uses the content that is installed with it.</summary>
    public const string LowestVersion = "0.0";

    /// <summary>
    /// Version of the published content, two to four numbers, written into all index files. Increase it when new content is published: clients whose
    /// built-in content has a lower version then download the new one.
    /// </summary>
    public string ContentVersion { get; init; } = "1.0";

    /// <summary>Version of the game. It is part of an index file's name, because each client requests the index for its own version.</summary>
    public string ApplicationVersion { get; init; } = GameOptions.ProgramVersion;

    public string AssetEncryptKey { get; init; } = "";
    public string AssetEncryptIv { get; init; } = "";

    /// <summary>Key for the index of packs. The client calls a pack Verdo.</summary>
    public string VerdoEncryptKey { get; init; } = "";
    public string VerdoEncryptIv { get; init; } = "";

    public string HostedPackageFolder => $"AssetBundle/{GameServer.ContentPlatform}";

    public string HostedPackFolder => $"Pack/{GameServer.ContentPlatform}";

    /// <summary>Reads the encryption keys from the client's configuration file.</summary>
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

    /// <summary>Serialises an index of packages. It is encrypted if the settings contain a key.</summary>
    public byte[] Write(AssetIndex index) => Write(index, AssetEncryptKey, AssetEncryptIv);

    public byte[] Write(VerdoIndex index) => Write(index, VerdoEncryptKey, VerdoEncryptIv);

    private static byte[] Write<T>(T index, string key, string iv) where T : class =>
        IndexFile.Write(index, key.Length > 0 && iv.Length > 0, key, iv, Lz4Wrap.Wrap);
}
