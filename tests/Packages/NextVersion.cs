using System.Text;
using Tivane.ContentBuilder;
using Tivane.Desktop;

namespace Tivane.Tests.Packages;

/// <summary>Builds a second version of the game's content, with some changes, for a content server to host.</summary>
public sealed class NextVersion(string folder)
{
    public const string Garland = "Tivane/Common/Prefab/Garland.prefab";

    private const string Effects = "Se/Se.acb";

    /// <summary>The new and changed text files of the content, by path.</summary>
    public Dictionary<string, string> Texts { get; } = [];

    /// <summary>The length of every sound effect in the new version, in samples.</summary>
    public int EffectLength { get; init; } = 1234;

    /// <summary>The version of the game that can use the new content. All others are told to update.</summary>
    public string GameVersion { get; init; } = GameOptions.ProgramVersion;

    /// <summary>Adds an object from a new template, a garland with a text, to a view.</summary>
    public void Decorate(string view, string text)
    {
        Texts[Garland] = """<Object name="Garland" anchor="top" pos="0 -90" size="900 60"><Use template="Text.prefab" name="Motto" size="900 60"><StandardText fontSize="40" /></Use></Object>""";
        var scene = File.ReadAllText(Path.Combine(ProgramFolders.Content, view));
        var end = scene.LastIndexOf("</Use>", StringComparison.Ordinal);
        Texts[view] = scene.Insert(end, $"""<Use template="{Garland}"><Set on="Motto"><StandardText text="{text}" /></Set></Use>""");
    }

    /// <summary>Builds the new version, and returns the folder that the server has to host.</summary>
    public string Publish(string version)
    {
        var assets = Path.Combine(folder, "assets");
        var fingerprints = Manifest.Read(ProgramFolders.Content + ".built").ExactHashes.ToDictionary();
        foreach (var (path, text) in Texts)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(assets, path))!);
            File.WriteAllText(Path.Combine(assets, path), text);
            fingerprints[path] = Fingerprint.Of(Encoding.UTF8.GetBytes(text));
        }
        var rules = PackageRules.Read(Path.Combine(ProgramFolders.Content, "../../content", PackageRules.FileName));
        var settings = DeliverySettings.In(Path.Combine(ProgramFolders.Content, "../../content"))
            with { ContentVersion = version, ApplicationVersion = GameVersion };
        var built = new BuiltAssets(path => Path.Combine(Texts.ContainsKey(path) ? assets : ProgramFolders.Content, path), fingerprints);
        Assert.Empty(Delivery.Build(folder, built, rules, Sounds(), PackContent.IsBuiltIn, settings));
        return Path.Combine(folder, Delivery.HostedFolder);
    }

    /// <summary>The sounds of the new version, without songs and movies: a client downloads none of those before the home screen.</summary>
    private IEnumerable<Job> Sounds() => new[] { "Se", "Bgm", "Voice" }.SelectMany(
        kind => Directory.GetFiles(Path.Combine(BuiltContent.Packs, kind), "*", SearchOption.AllDirectories))
        .Select(file => AssetPath.Of(file, BuiltContent.Packs))
        .Select(path => new Job(path, "", () => [(path, path == Effects ? MakeEffects() : File.ReadAllBytes(Path.Combine(BuiltContent.Packs, path)))]));

    private byte[] MakeEffects() =>
        CueSheet.Write(CueNames.In(Effects, File.ReadAllBytes(Path.Combine(BuiltContent.Packs, Effects)))
            .Select(name => new CueDraft(name, EffectLength) { Samples = new short[EffectLength * 2] }), null);
}
