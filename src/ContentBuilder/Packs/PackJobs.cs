namespace Tivane.ContentBuilder;

/// <summary>Makes packs and the index that lists them.</summary>
public static class PackJobs
{
    /// <summary>As the content server has them: under names that change with the content, and an index for this version of the game.</summary>
    public static IEnumerable<Job> Hosted(IReadOnlyList<PackDraft> packs, DeliverySettings settings) =>
    [
        .. packs.Select(pack => Packed(pack, $"{settings.HostedPackFolder}/{pack.FileName}")),
        Index(packs, $"{settings.HostedPackFolder}/index_{settings.ApplicationVersion}", settings),
    ];

    /// <summary>As they come with the application: under their plain names.</summary>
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
