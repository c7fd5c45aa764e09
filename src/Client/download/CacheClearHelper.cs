using QIR.CORVANTE;

namespace Tivane;

public static class CacheClearHelper
{
    /// <summary>
    /// Deletes all downloaded files. If one can't be deleted, the others still are. Code that has a file open can read it to the end. Downloads that
    /// are still running go on; Windows wouldn't allow deleting their files, which end in ".new".
    /// </summary>
    /// <returns>The error messages for the files that couldn't be deleted.</returns>
    public static List<string> CacheClear() =>
        Delete(Directory.GetFiles(Game.Storage.CacheFolder, "*", SearchOption.AllDirectories)
            .Where(static file => !file.EndsWith(".new", StringComparison.Ordinal)));

    /// <summary>
    /// Deletes the downloaded files that the content server doesn't list any more, to free disk space for new ones. Only call this when the game
    /// server has accepted the game's version: the index for an outdated game lists hardly any files, although most can still be used after the
    /// update.
    /// </summary>
    /// <returns>The error messages for the files that couldn't be deleted.</returns>
    public static List<string> RemoveOutdated()
    {
        var (packages, packs) = (AssetBundleService.Instance.AssetIndex, BindoraService.Instance.VerdoIndex);
        // A game that reads loose files has no index of packages.
        if (packages.List.Length == 0 || packs.List.Length == 0) return [];
        return Delete(Game.PackageCache.FindOthers(packages.List.Select(static manifest => manifest.Hash)).Concat(BindoraHelper.FindOutdated(packs)));
    }

    private static List<string> Delete(IEnumerable<string> files)
    {
        var problems = new List<string>();
        foreach (var file in files)
            try
            {
                File.Delete(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                problems.Add(exception.Message);
            }
        return problems;
    }
}
