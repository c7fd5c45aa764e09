namespace Tivane.ContentBuilder;

/// <summary>
/// Builds the packages (archives with assets) and packs (archives with sounds or movies) for the content server, and copies of those that are also
/// shipped with the application.
/// </summary>
public static class Delivery
{
    /// <summary>
    /// Folder for the built sounds and movies. In spite of its name, it doesn't contain the packs, but the files from which they are made.
    /// </summary>
    public const string SoundFolder = "packs";

    /// <summary>
    /// Folder with everything that the content server hosts. All platforms use the same content, which lies in the folder of one platform. So any
    /// file server can host it that redirects requests for the other platforms to that folder. The client's setting for the asset address has to
    /// contain the server's URL.
    /// </summary>
    public const string HostedFolder = "delivery";

    /// <summary>Folder with the packages and packs that are also shipped with the application.</summary>
    public const string BuiltInFolder = "builtin";

    /// <summary>Folder for the built packages, from which they are copied to <see cref="HostedFolder"/> and <see cref="BuiltInFolder"/>.</summary>
    public const string PackageFolder = "packages";

    /// <summary>Builds the sounds and movies that have changed. <see cref="PackContent"/> lists the jobs for them.</summary>
    public static IReadOnlyList<Problem> BuildSounds(string folder, IEnumerable<Job> sounds) =>
        new Builder(Path.Combine(folder, SoundFolder)).Build([.. sounds]);

    /// <summary>Builds only packs with sounds and movies, no packages with assets.</summary>
    public static IReadOnlyList<Problem> Build(string folder, IEnumerable<Job> sounds, Func<PackDraft, bool> isBuiltIn, DeliverySettings settings) =>
        Build(folder, BuiltAssets.None, PackageRules.None, sounds, isBuiltIn, settings);

    public static IReadOnlyList<Problem> Build(string folder, BuiltAssets assets, PackageRules rules, IEnumerable<Job> sounds, Func<PackDraft, bool> isBuiltIn,
        DeliverySettings settings) =>
        BuildSounds(folder, sounds) is { Count: > 0 } problems ? problems : Build(folder, assets, rules, isBuiltIn, settings);

    /// <param name="folder">Contains the built sounds in <see cref="SoundFolder"/>. All other folders are created in it.</param>
    /// <param name="assets">The client's built assets, which are put into packages.</param>
    /// <param name="rules">Say which assets belong to which package.</param>
    /// <param name="isBuiltIn">Returns whether a pack is also shipped with the application.</param>
    /// <param name="settings">Version numbers, encryption keys and folder names that the client expects.</param>
    public static IReadOnlyList<Problem> Build(string folder, BuiltAssets assets, PackageRules rules, Func<PackDraft, bool> isBuiltIn,
        DeliverySettings settings)
    {
        var (soundFolder, packageFolder) = (Path.Combine(folder, SoundFolder), Path.Combine(folder, PackageFolder));
        var drafts = PackageDraft.In(assets, rules);
        IReadOnlyList<Problem> problems = [.. rules.Problems, .. new Builder(packageFolder).Build([.. PackageJobs.Made(drafts)])];
        if (problems.Count > 0) return problems;
        var packs = PackDraft.In(soundFolder);
        MadePackage[] packages = [.. drafts.AsParallel().AsOrdered().Select(draft => new MadePackage(draft, packageFolder))];
        MadePackage[] builtInPackages = [.. packages.Where(package => rules.IsBuiltIn(package.Draft.Folder))];
        PackDraft[] builtInPacks = [.. packs.Where(isBuiltIn)];
        return
        [
            .. rules.FindUnused([.. assets.Paths]),
            .. new Builder(Path.Combine(folder, HostedFolder)).Build(
                [.. PackageJobs.Hosted(packages, builtInPackages, settings), .. PackJobs.Hosted(packs, builtInPacks, settings)]),
            .. new Builder(Path.Combine(folder, BuiltInFolder)).Build(
            [
                // A single file with the assets that the program needs before it can load any package.
                PackageJobs.Program(assets, rules),
                .. PackageJobs.BuiltIn(builtInPackages, settings),
                .. PackJobs.BuiltIn(builtInPacks, settings),
            ]),
        ];
    }
}
