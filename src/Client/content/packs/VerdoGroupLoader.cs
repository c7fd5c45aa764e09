using System.Collections;
using System.Text.RegularExpressions;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Downloads a group of packs before the player needs them: packs with given names, and packs whose names match a pattern.</summary>
public sealed class VerdoGroupLoader : Component
{
    private readonly Dictionary<string, float> totalProgress = [];

    [FromScene] private List<string> verdoPatterns = [];
    [FromScene] private List<string> verdoNames = [];
    [FromScene] private bool isEmbedOrNewVersion;

    /// <summary>Regular expressions. All packs of the content server whose names match one of them belong to the group.</summary>
    public List<string> VerdoPatterns => verdoPatterns;

    public List<string> VerdoNames => verdoNames;

    /// <summary>
    /// Whether the built-in copy of a pack is used if the content server has no newer one. If not, packs that aren't loaded yet come from the content
    /// server, and a built-in copy counts as needing a download.
    /// </summary>
    public bool IsEmbedOrNewVersion => isEmbedOrNewVersion;

    /// <summary>
    /// Sum of the progress of all packs, each from 0 to 1. A pack that the server doesn't have counts as 1; one that failed because of a lost
    /// connection or a full disk stays below 1.
    /// </summary>
    public float TotalProgress => totalProgress.Values.Sum();

    public float RequestCount => totalProgress.Count;

    /// <summary>Average progress of all packs, from 0 to 1.</summary>
    public float Progress => totalProgress.Count == 0 ? 0 : TotalProgress / RequestCount;

    /// <summary>Whether a pack is missing because the server has replied with the HTTP status of a failure.</summary>
    public bool HasServerFailed { get; private set; }

    /// <summary>The number of all packs in the group, including those that are already on the device.</summary>
    public int DownloadCount => GetVerdoNames().Length;

    /// <summary>Returns the names of all packs in the group, each once.</summary>
    public string[] GetVerdoNames()
    {
        var known = BindoraService.Instance.VerdoIndex.Index.Keys;
        return [.. verdoNames.Concat(verdoPatterns.SelectMany(pattern => known.Where(name => Regex.IsMatch(name, pattern)))).Distinct()];
    }

    /// <summary>Returns the names of those packs in the group that need no download.</summary>
    public string[] GetCachedVerdoNames() => [.. GetVerdoNames().Where(name =>
        BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name) is { } manifest && BindoraHelper.IsUsable(manifest, isEmbedOrNewVersion))];

    /// <summary>Starts loading all packs and returns at once. May be called only once.</summary>
    /// <param name="isDownloadOnlyFunc">Gets the name of a pack. If it returns true, the pack is only downloaded and not opened.</param>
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
        BindoraService.VerdoLoaderBase? loader = null;
        void Follow(float progress) => totalProgress[name] = Math.Min(progress, HttpRequestHandler.MaxUnverifiedProgress);
        yield return isEmbedOrNewVersion
            ? service.LoadVerdoFromNewVersion(name, downloadOnly, Follow, done => loader = done)
            : service.LoadVerdo(name, downloadOnly, Follow, done => loader = done);
        HasServerFailed |= loader is { HasServerFailed: true };
        // After a lost connection or on a full disk, another attempt may succeed, so the pack doesn't count as done.
        if (loader is { ErrorKind: ErrorKind.Other } || !service.UseVerdo) totalProgress[name] = 1;
    }
}
