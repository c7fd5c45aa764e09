using System.Collections;
using Tivane.ContentBuilder;
using Tivane.Tests.Api;

namespace Tivane.Tests.Packs;

/// <summary>A client with an empty cache, and a server that hosts packs made by the content builder.</summary>
public abstract class PackTest : ApiTest
{
    private const string Key = "0123456789abcdef0123456789abcdef", Iv = "fedcba9876543210";

    protected PackTest()
    {
        Sounds = new()
        {
            ["Movie/Live/1.usm"] = "first movie",
            ["Movie/Live/2.usm"] = "second movie",
            ["LiveMusic/7.awb"] = "a long song",
            ["Se/Se.awb"] = "effects",
        };
        Publish("1.0");
        Server.Answer = Serve;
        Setup();
        AtEnd(static () => (VerdoIndex.CompressHandler, VerdoIndex.DecompressHandler) = (null, null));
    }

    /// <summary>The contents of the sound and movie files that are published in packs, by path.</summary>
    protected Dictionary<string, string> Sounds { get; }

    /// <summary>What the server sends in place of a hosted file, by the start of the file's name.</summary>
    protected Dictionary<string, WebAnswer> Instead { get; } = [];

    protected static BindoraService Service => BindoraService.Instance;

    protected string CacheFolder => Loop.Storage.CacheFolder;

    private string ContentFolder => Path.Combine(Loop.Storage.Folder, "content");

    protected string HostedFolder => Path.Combine(ContentFolder, Delivery.HostedFolder, "Pack", "Android");

    protected override string Config => $"""<TivaneConfig IsDevelopment="true" VerdoEncryptKey="{Key}" VerdoEncryptIv="{Iv}" />""";

    /// <summary>Returns the names of the files requested since the last call, without the hashes in them.</summary>
    protected string[] TakeCalls()
    {
        string[] calls = [.. Server.Calls.Select(call => Path.GetFileName(call.Path).Split('_')[0])];
        Server.Calls.Clear();
        return calls;
    }

    protected void Publish(string version) =>
        Assert.Empty(Delivery.Build(ContentFolder,
            Sounds.Select(sound => new Job(sound.Key, sound.Value, () => [(sound.Key, System.Text.Encoding.UTF8.GetBytes(sound.Value))])),
            pack => pack.Name == "se-se",
            new() { ContentVersion = version, ApplicationVersion = Loop.Options.Version, VerdoEncryptKey = Key, VerdoEncryptIv = Iv }));

    /// <summary>Copies the built-in packs of the last published version into the client's folder for built-in content.</summary>
    protected void Install() => BindoraHelper.CopyDirectory(Path.Combine(ContentFolder, Delivery.BuiltInFolder), Loop.Options.BuiltInFolder);

    /// <summary>Restarts the client, and loads the index of the server's packs.</summary>
    protected void Start()
    {
        Restart();
        Setup();
        Run(Service.LoadVerdoIndex("index", Loop.Options.Version));
    }

    protected string? Load(string path)
    {
        byte[]? bytes = null;
        Run(Service.LoadFileAsync(path, read => bytes = read));
        return bytes is null ? null : System.Text.Encoding.UTF8.GetString(bytes);
    }

    protected void Run(IEnumerator routine)
    {
        var step = Host.StartStep(routine);
        FramesUntil(() => step.HasEnded);
    }

    protected void Setup()
    {
        (VerdoIndex.CompressHandler, VerdoIndex.DecompressHandler) = (QIR.CORVANTE.Lz4Wrap.Wrap, QIR.CORVANTE.Lz4Wrap.Unwrap);
        Service.BaseAssetUrlDelegate = () => Server.Url + "Pack/Android";
        Service.EncryptKeyDelegate = () => ConfigService.Instance.Config.VerdoEncryptKey;
        Service.EncryptIvDelegate = () => ConfigService.Instance.Config.VerdoEncryptIv;
        Service.EmbedVerdoPathDelegate = () => BootstrapKernel.EmbedVerdosDirectory;
    }

    private WebAnswer Serve(WebCall call)
    {
        var name = Path.GetFileName(call.Path);
        if (Instead.FirstOrDefault(pair => name.StartsWith(pair.Key)).Value is { } answer) return answer;
        var file = Path.Combine(HostedFolder, name);
        return File.Exists(file) ? new(File.ReadAllBytes(file)) : new("Nothing here", 404);
    }
}
