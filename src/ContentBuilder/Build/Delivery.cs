namespace Tivane.ContentBuilder;

/// <summary>
/// What the client gets apart from its own assets: all that the content server hosts, and the part of it that also comes with the application.
/// </summary>
public static class Delivery
{
    /// <summary>Sounds and movies before they are packed.</summary>
    public const string SoundFolder = "packs";

    /// <summary>Any file server can host it as it stands; its address is the environment's asset address.</summary>
    public const string HostedFolder = "delivery";

    public const string BuiltInFolder = "builtin";

    /// <param name="folder">Gets a folder for each of these.</param>
    /// <param name="sounds">Make sounds and movies; see <see cref="PackContent"/>.</param>
    /// <param name="isBuiltIn">Chooses the packs that also come with the application.</param>
    public static IReadOnlyList<Problem> Build(string folder, IEnumerable<Job> sounds, Func<PackDraft, bool> isBuiltIn, DeliverySettings settings)
    {
        var problems = new Builder(Path.Combine(folder, SoundFolder)).Build([.. sounds]);
        if (problems.Count > 0) return problems;
        var packs = PackDraft.In(Path.Combine(folder, SoundFolder));
        return
        [
            .. new Builder(Path.Combine(folder, HostedFolder)).Build([.. PackJobs.Hosted(packs, settings)]),
            .. new Builder(Path.Combine(folder, BuiltInFolder)).Build([.. PackJobs.BuiltIn([.. packs.Where(isBuiltIn)], settings)]),
        ];
    }
}
