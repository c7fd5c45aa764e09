namespace Tivane.ContentBuilder;

/// <summary>Lists the jobs that build packs (archives with sounds or movies), and the index files that list them.</summary>
public static class PackJobs
{
    /// <summary>
    /// Jobs for the content server's files: packs whose file names contain their hash, and the index that clients of this version request. The
    /// second index is for clients of all versions without content: it only lists packs that are installed with the program.
    /// </summary>
    public static IEnumerable<Job> Hosted(IReadOnlyList<PackDraft> packs, IReadOnlyList<PackDraft> builtIn, DeliverySettings settings) =>
    [
        .. packs.Select(pack => Packed(pack, $"{settings.HostedPackFolder}/{pack.FileName}")),
        Index(packs, $"{settings.HostedPackFolder}/index_{settings.ApplicationVersion}", settings),
        Index(builtIn, $"{settings.HostedPackFolder}/index", settings with { ContentVersion = DeliverySettings.LowestVersion }),
    ];

    /// <summary>Jobs for the packs that are shipped with the application. Their file names contain no hash.</summary>
    public static IEnumerable<Job> BuiltIn(IReadOnlyList<PackDraft> packs, DeliverySettings settings) =>
    [
        .. packs.Select(pack => Packed(pack, $"{BootstrapKernel.EmbedVerdosDirectory}/{pack.Name}.verdo")),
        Index(packs, $"{BootstrapKernel.EmbedVerdosDirectory}/index", settings),
    ];

    private static Job Packed(PackDraft pack, string path) => new(path, pack.Hash, () => [(path, pack.Make())]);

    private static Job Index(IReadOnlyList<PackDraft> packs, string path, DeliverySettings settings)
    {
        var index = settings.Write(new VerdoIndex { Version = settings.ContentVersion, List = [.. packs.Select(Describe)] });
        return new(path, Fingerprint.Of(index), () => [(path, index)]);
    }

    private static VerdoIndex.Manifest Describe(PackDraft pack)
    {
        string[] sheets = [.. pack.Paths.Where(static path => path.EndsWith(".acb", StringComparison.Ordinal))];
        return new()
        {
            Name = pack.Name,
            FileName = pack.FileName,
            HashString = pack.Hash,
            FilePaths = [.. pack.Paths],
            FileSize = pack.Size,
            CueSheetNames = sheets,
            CueNames = [.. sheets.Select(sheet => CueNames.In(sheet, pack.Read(sheet)))],
        };
    }
}
