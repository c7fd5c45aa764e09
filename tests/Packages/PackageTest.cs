using System.Collections;
using System.Numerics;
using System.Text;
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.ContentBuilder;
using Tivane.Tests.Api;

namespace Tivane.Tests.Packages;

/// <summary>
/// A client with an empty cache, and a server that hosts packages made by the content builder: a scene that needs a template, which needs a sprite of
/// an atlas; a built-in package; and one that nothing refers to.
/// </summary>
public abstract class PackageTest : ApiTest
{
    private const string Key = "0123456789abcdef0123456789abcdef", Iv = "fedcba9876543210";

    protected PackageTest()
    {
        Publish("1.0");
        Server.Answer = Serve;
        Setup();
        AtEnd(static () => (AssetIndex.CompressHandler, AssetIndex.DecompressHandler) = (null, null));
    }

    /// <summary>The text files of the content, by path. A test can change them and publish a new version.</summary>
    protected Dictionary<string, string> Texts { get; } = new()
    {
        ["Tivane/View/Page.scene"] = """<Scene><Object name="Page" size="100 100"><Use template="Tivane/Part/Card.prefab" name="Card" /></Object></Scene>""",
        ["Tivane/Part/Card.prefab"] = """<Object name="Card" size="10 10"><Image sprite="Tivane/Shared/Face/red.png" /></Object>""",
        ["Tivane/Base/hello.txt"] = "hello",
        ["Tivane/Far/far.txt"] = "far away",
    };

    /// <summary>
    /// Functions that replace what the server sends for a hosted file, by the start of the file's name. They get the bytes of the file.
    /// </summary>
    protected Dictionary<string, Func<byte[], WebAnswer>> Instead { get; } = [];

    protected static AssetBundleService Service => AssetBundleService.Instance;

    protected override string Config => $"""<TivaneConfig IsDevelopment="true" AssetEncryptKey="{Key}" AssetEncryptIv="{Iv}" />""";

    protected string CacheFolder => Path.Combine(Loop.Storage.CacheFolder, "packages");

    private string ContentFolder => Path.Combine(Loop.Storage.Folder, "content");

    private string HostedFolder => Path.Combine(ContentFolder, Delivery.HostedFolder, "AssetBundle", "Android");

    /// <summary>Returns the names of the files requested since the last call, without the hashes in them.</summary>
    protected string[] TakeCalls()
    {
        string[] calls = [.. Server.Calls.Select(call => Path.GetFileName(call.Path).Split('_')[0])];
        Server.Calls.Clear();
        return calls;
    }

    protected void Publish(string version)
    {
        var builder = new Builder(Path.Combine(ContentFolder, "built"));
        Assert.Empty(builder.Build([.. Texts.Select(text => new Job(text.Key, text.Value, () => [(text.Key, Encoding.UTF8.GetBytes(text.Value))])),
            new("Atlas", "", Atlas)]));
        var rules = Path.Combine(ContentFolder, PackageRules.FileName);
        File.WriteAllText(rules, "builtin Tivane/Base");
        var assets = new BuiltAssets(Path.Combine(ContentFolder, "built"), builder.ExactHashes);
        Assert.Empty(Delivery.Build(ContentFolder, assets, PackageRules.Read(rules), [], static _ => false,
            new() { ContentVersion = version, ApplicationVersion = Loop.Options.Version, AssetEncryptKey = Key, AssetEncryptIv = Iv }));
    }

    /// <summary>Copies the built-in packages of the last published version into the client's folder for built-in content.</summary>
    protected void Install() => BindoraHelper.CopyDirectory(Path.Combine(ContentFolder, Delivery.BuiltInFolder), Loop.Options.BuiltInFolder);

    /// <summary>Restarts the client, opens the built-in packages, and loads the index of the server's packages.</summary>
    protected void Start()
    {
        if (AssetBundleService.IsValid) Service.Unload(unloadAllLoadedObjects: false);
        Restart();
        Setup();
        Run(Service.LoadEmbedIndex("index"));
        Run(Service.LoadEmbedAssetBundles());
        Run(Service.LoadAssetIndex("index", Loop.Options.Version));
    }

    protected static byte[] WithoutVersion(byte[] index)
    {
        var read = AssetIndex.ConvertByByte(index, true, Key, Iv)!;
        read.Version = "";
        return AssetIndex.ConvertToByte(read, true, Key, Iv)!;
    }

    protected T? Load<T>(string path) where T : Asset
    {
        T? asset = null;
        Run(Service.LoadAssetAsync<T>(path, loaded => asset = loaded));
        return asset;
    }

    protected void Run(IEnumerator routine)
    {
        var step = Host.StartStep(routine);
        FramesUntil(() => step.HasEnded);
    }

    private static IEnumerable<(string, byte[])> Atlas()
    {
        yield return ("Tivane/Shared/Faces.atlas",
            new PictureFile { Size = new(2, 1), Width = 2, Height = 1, Packed = PictureFile.Pack([255, 0, 0, 255, 0, 0, 255, 255]) }.Write());
        yield return Face("red", 0);
        yield return Face("blue", 1);
    }

    private static (string, byte[]) Face(string name, int left) =>
        ($"Tivane/Shared/Face/{name}.png",
            new PictureFile { Size = Vector2.One, Width = 1, Height = 1, Atlas = "Tivane/Shared/Faces.atlas", Left = left }.Write());

    private void Setup()
    {
        Open("""<Object name="Packages"><AssetBundleService forceUseAssetBundle="true" /></Object>""", "UI/Packages.scene");
        Frames(2);
        (AssetIndex.CompressHandler, AssetIndex.DecompressHandler) = (Lz4Wrap.Wrap, Lz4Wrap.Unwrap);
        Service.BaseAssetUrlDelegate = () => Server.Url + "AssetBundle/Android";
        Service.EncryptKeyDelegate = () => Key;
        Service.EncryptIvDelegate = () => Iv;
        Service.EmbedAssetPathDelegate = () => BootstrapKernel.EmbedAssetBundlesDirectory;
    }

    private WebAnswer Serve(WebCall call)
    {
        var name = Path.GetFileName(call.Path);
        var file = Path.Combine(HostedFolder, name);
        if (!File.Exists(file)) return new("Nothing here", 404);
        var bytes = File.ReadAllBytes(file);
        return Instead.FirstOrDefault(pair => name.StartsWith(pair.Key)).Value is { } answer ? answer(bytes) : new(bytes);
    }
}
