namespace Tivane.ContentBuilder;

/// <summary>
/// What the client gets apart from its own assets: all that the content server hosts, and the part of it that also comes with the application.
/// </summary>
public static class Delivery
{
    /// <summary>Sounds and movies before they are packed.</summary>
    public const string SoundFolder = "packs";

    /// <summary>
    /// A file server can host it as it stands; its address is the environment's asset address. All platforms have the same content, which lies in
    /// the folders of one: the server has to lead the others there.
    /// </summary>
    public const string HostedFolder = "delivery";

    public const string BuiltInFolder = "builtin";

    /// <summary>Asset packages before they are given their places.</summary>
    public const string PackageFolder = "packages";

    /// <summary>Makes sounds and movies; see <see cref="PackContent"/>.</summary>
    public static IReadOnlyList<Problem> BuildSounds(string folder, IEnumerable<Job> sounds) =>
        new Builder(Path.Combine(folder, SoundFolder)).Build([.. sounds]);

    /// <summary>Sounds and movies alone.</summary>
    public static IReadOnlyList<Problem> Build(string folder, IEnumerable<Job> sounds, Func<PackDraft, bool> isBuiltIn, DeliverySettings settings) =>
        Build(folder, BuiltAssets.None, PackageRules.None, sounds, isBuiltIn, settings);

    public static IReadOnlyList<Problem> Build(string folder, BuiltAssets assets, PackageRules rules, IEnumerable<Job> sounds, Func<PackDraft, bool> isBuiltIn,
        DeliverySettings settings) =>
        BuildSounds(folder, sounds) is { Count: > 0 } problems ? problems : Build(folder, assets, rules, isBuiltIn, settings);

    /// <param name="folder">Gets a folder for each of these, and has the sounds.</param>
    /// <param name="assets">The client's assets.</param>
    /// <param name="rules">Divide them into packages.</param>
    /// <param name="isBuiltIn">Chooses the packs that also come with the application.</param>
    /// <param name="settings">What the client expects.</param>
    public static IReadOnlyList<Problem> Build(string folder, BuiltAssets assets, PackageRules rules, Func<PackDraft, bool> isBuiltIn,
        DeliverySettings settings)
    {
        var (soundFolder, packageFolder) = (Path.Combine(folder, SoundFolder), Path.Combine(folder, PackageFolder));
        var drafts = PackageDraft.In(assets, rules);
        IReadOnlyList<Problem> problems = [.. rules.Problems, .. new Builder(packageFolder).Build([.. PackageJobs.Made(drafts)])];
        if (problems.Count > 0) return problems;
        var packs = PackDraft.In(soundFolder);
        MadePackage[] packages = [.. drafts.AsParallel().AsOrdered().Select(draft => new MadePackage(draft, packageFolder))];
        return
        [
            .. rules.FindUnused([.. assets.Paths]),
            .. new Builder(Path.Combine(folder, HostedFolder)).Build([.. PackageJobs.Hosted(packages, settings), .. PackJobs.Hosted(packs, settings)]),
            .. new Builder(Path.Combine(folder, BuiltInFolder)).Build(
            [
                PackageJobs.Program(assets, rules),
                .. PackageJobs.BuiltIn([.. packages.Where(package => rules.IsBuiltIn(package.Draft.Folder))], settings),
                .. PackJobs.BuiltIn([.. packs.Where(isBuiltIn)], settings),
            ]),
        ];
    }
}
