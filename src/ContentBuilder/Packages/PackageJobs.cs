using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Makes packages and the index that lists them.</summary>
public static class PackageJobs
{
    /// <summary>The program's own assets in one file: those that it needs before it knows of any package, with all that they need.</summary>
    public const string ProgramFile = "program";

    /// <summary>Each package under its name.</summary>
    public static IEnumerable<Job> Made(IReadOnlyList<PackageDraft> drafts) =>
        drafts.Select(draft => new Job(draft.Name, draft.Fingerprint, () => [(draft.Name, draft.Make())]));

    /// <summary>As the content server has them: under names that change with the content, and an index for this version of the game.</summary>
    public static IEnumerable<Job> Hosted(IReadOnlyList<MadePackage> packages, DeliverySettings settings) =>
    [
        .. packages.Select(package => Copied(package, $"{settings.HostedPackageFolder}/{package.FileName}")),
        Index(packages, $"{settings.HostedPackageFolder}/index_{settings.ApplicationVersion}", settings),
    ];

    /// <summary>As they come with the program: under their plain names.</summary>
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
