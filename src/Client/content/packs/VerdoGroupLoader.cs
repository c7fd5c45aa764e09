using System.Collections;
using System.Text.RegularExpressions;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Fetches a group of packs before the player needs them: those named, and those whose names match a pattern.</summary>
public sealed class VerdoGroupLoader : Component
{
    private readonly Dictionary<string, float> totalProgress = [];

    [FromScene] private List<string> verdoPatterns = [];
    [FromScene] private List<string> verdoNames = [];
    [FromScene] private bool isEmbedOrNewVersion;

    /// <summary>Looked for anywhere in the names of all packs that the content server has.</summary>
    public List<string> VerdoPatterns => verdoPatterns;

    public List<string> VerdoNames => verdoNames;

    /// <summary>The copies that came with the application will do while they are not outdated.</summary>
    public bool IsEmbedOrNewVersion => isEmbedOrNewVersion;

    /// <summary>
    /// A whole number for each pack that is there, or that the server does not have. One that the connection has kept back never counts as whole.
    /// </summary>
    public float TotalProgress => totalProgress.Values.Sum();

    public float RequestCount => totalProgress.Count;

    /// <summary>From 0 to 1.</summary>
    public float Progress => totalProgress.Count == 0 ? 0 : TotalProgress / RequestCount;

    public int DownloadCount => GetVerdoNames().Length;

    /// <summary>The whole group, each pack once.</summary>
    public string[] GetVerdoNames()
    {
        var known = BindoraService.Instance.VerdoIndex.Index.Keys;
        return [.. verdoNames.Concat(verdoPatterns.SelectMany(pattern => known.Where(name => Regex.IsMatch(name, pattern)))).Distinct()];
    }

    /// <summary>Those of the group that need no download.</summary>
    public string[] GetCachedVerdoNames() => [.. GetVerdoNames().Where(name =>
        BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name) is { } manifest && BindoraHelper.IsUsable(manifest, isEmbedOrNewVersion))];

    /// <summary>Starts on all of them and returns at once. It serves once.</summary>
    /// <param name="isDownloadOnlyFunc">Tells by a pack's name whether it is only fetched, and not opened.</param>
    public void Load(Func<string, bool>? isDownloadOnlyFunc = null)
    {
        foreach (var name in GetVerdoNames())
        {
            totalProgress.Add(name, 0);
            StartStep(LoadOne(name, isDownloadOnlyFunc?.Invoke(name) ?? false));
        }
    }

    private IEnumerator LoadOne(string name, bool downloadOnly)
    {
        var service = BindoraService.Instance;
        var isThere = false;
        void Follow(float progress) => totalProgress[name] = Math.Min(progress, HttpRequestHandler.MostUnchecked);
        yield return isEmbedOrNewVersion
            ? service.LoadVerdoFromNewVersion(name, downloadOnly, Follow, done => isThere = done)
            : service.LoadVerdo(name, downloadOnly, Follow, done => isThere = done);
        if (isThere || !service.UseVerdo) totalProgress[name] = 1;
    }
}
