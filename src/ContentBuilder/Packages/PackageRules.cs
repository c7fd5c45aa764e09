using QIR.CORVANTE;

namespace Tivane.ContentBuilder;

/// <summary>
/// Determines how assets are divided into packages, as written in <c>content/packages.rules</c>. Without a rule, each folder is a package of its own,
/// which clients download from the content server.
/// </summary>
public sealed class PackageRules
{
    public const string FileName = "packages.rules";

    public static readonly PackageRules None = new("");

    private readonly string file;

    /// <summary>The paths listed for each kind of rule. The comments in <c>packages.rules</c> explain them.</summary>
    private readonly List<string> program = [], builtIn = [], together = [], each = [], single = [], lower = [], aside = [];

    private PackageRules(string file) => this.file = file;

    public List<Problem> Problems { get; } = [];

    public static PackageRules Read(string file)
    {
        var rules = new PackageRules(file);
        var number = 0;
        foreach (var line in File.Exists(file) ? File.ReadLines(file) : []) rules.Add(line.Split('#')[0], ++number);
        return rules;
    }

    /// <summary>Whether the program needs the asset before it can load any package.</summary>
    public bool IsProgram(string path) => program.Exists(root => IsIn(path, root));

    /// <summary>Whether the asset belongs to no package, because only the game server uses it.</summary>
    public bool IsAside(string path) => aside.Exists(folder => IsIn(path, folder));

    public bool IsBuiltIn(string folder) => builtIn.Exists(outer => IsIn(folder, outer));

    /// <summary>
    /// Returns the folder whose package contains the asset. An asset with a package of its own is treated like a folder with its name.
    /// </summary>
    public string PlaceOf(string path)
    {
        if (single.Exists(outer => IsIn(path, outer))) return Path.ChangeExtension(path, null);
        var folder = path[..Math.Max(0, path.LastIndexOf('/'))];
        if (together.Find(outer => IsIn(folder, outer)) is { } whole) return whole;
        if (each.Find(outer => folder.StartsWith(outer + '/', StringComparison.Ordinal)) is not { } parent) return folder;
        var end = folder.IndexOf('/', parent.Length + 1);
        return end < 0 ? folder : folder[..end];
    }

    /// <summary>
    /// Returns the name of the package for a folder. Names of voice packages are in lower case, because the game derives them from the names of cue
    /// sheets.
    /// </summary>
    public string NameOf(string folder) =>
        AssetBundleHelper.PathToAssetBundleName(folder) is var name && lower.Exists(outer => IsIn(folder, outer)) ? name.ToLowerInvariant() : name;

    /// <summary>Reports rules that match no asset, which are usually spelling mistakes.</summary>
    public IEnumerable<Problem> FindUnused(IReadOnlyCollection<string> paths) =>
        from rule in (string[])[.. program, .. builtIn, .. together, .. each, .. single, .. lower, .. aside]
        where !paths.Any(path => IsIn(path, rule))
        select new Problem(file, 0, $"there is nothing at '{rule}'");

    private static bool IsIn(string path, string folder) =>
        path.StartsWith(folder, StringComparison.Ordinal) && (path.Length == folder.Length || path[folder.Length] == '/');

    private void Add(string line, int number)
    {
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var rule, .. var paths]) return;
        var list = rule switch
        {
            "program" => program,
            "builtin" => builtIn,
            "together" => together,
            "each" => each,
            "single" => single,
            "lower" => lower,
            "aside" => aside,
            _ => null,
        };
        if (list is null) Problems.Add(new(file, number, $"there is no rule '{rule}'; write program, builtin, together, each, single, lower or aside"));
        else list.AddRange(paths);
    }
}
