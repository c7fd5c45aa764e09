using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Lists the jobs that build packages (archives with assets), and the index files that list them.</summary>
public static class PackageJobs
{
    /// <summary>
    /// Name of the file with the assets that the program needs before it can load any package, and with all assets to which they refer.
    /// </summary>
    public const string ProgramFile = "program";

    /// <summary>Jobs that write each package to a file with the package's name.</summary>
    public static IEnumerable<Job> Made(IReadOnlyList<PackageDraft> drafts) =>
        drafts.Select(draft => new Job(draft.Name, draft.Fingerprint, () => [(draft.Name, draft.Make())]));

    /// <summary>
    /// Jobs for the content server's files: packages whose file names contain their hash, and the index that clients of this version request. The
    /// second index is for clients of all versions without content: it only lists packages that are installed with the program.
    /// </summary>
    public static IEnumerable<Job> Hosted(IReadOnlyList<MadePackage> packages, IReadOnlyList<MadePackage> builtIn, DeliverySettings settings) =>
    [
        .. packages.Select(package => Copied(package, $"{settings.HostedPackageFolder}/{package.FileName}")),
        Index(packages, $"{settings.HostedPackageFolder}/index_{settings.ApplicationVersion}", settings),
        Index(builtIn, $"{settings.HostedPackageFolder}/index", settings with { ContentVersion = DeliverySettings.LowestVersion }),
    ];

    /// <summary>Jobs for the packages that are shipped with the program. Their file names contain no hash.</summary>
    public static IEnumerable<Job> BuiltIn(IReadOnlyList<MadePackage> packages, DeliverySettings settings) =>
    [
        .. packages.Select(package => Copied(package, $"{BootstrapKernel.EmbedAssetBundlesDirectory}/{package.Draft.Name}")),
        Index(packages, $"{BootstrapKernel.EmbedAssetBundlesDirectory}/index", settings),
    ];

    public static Job Program(BuiltAssets assets, PackageRules rules)
    {
        var paths = new SortedSet<string>(StringComparer.Ordinal);
        var waiting = new Stack<string>(assets.Paths.Where(rules.IsProgram));
        while (waiting.TryPop(out var path))
            if (paths.Add(path))
                foreach (var need in assets.NeedsOf(path)) waiting.Push(need);
        return new(ProgramFile, assets.FingerprintOf(paths), () => [(ProgramFile, AssetPackage.Write(paths.Select(path => (path, assets.Read(path)))))]);
    }

    private static Job Copied(MadePackage package, string path) => new(path, package.Hash, () => [(path, File.ReadAllBytes(package.File))]);

    private static Job Index(IReadOnlyList<MadePackage> packages, string path, DeliverySettings settings)
    {
        var index = settings.Write(new AssetIndex { Version = settings.ContentVersion, List = [.. packages.Select(static package => package.Describe())] });
        return new(path, Fingerprint.Of(index), () => [(path, index)]);
    }
}
