using System.Text.RegularExpressions;
using QIR.CORVANTE;
using Manifest = Tivane.VerdoIndex.Manifest;

namespace Tivane;

/// <summary>Where packs lie, and what the pack indexes say about them.</summary>
public static class BindoraHelper
{
    /// <summary>The folder below the built-in data that holds sound data while the game is being made.</summary>
    public static readonly string EmbedDataResourcesPath = "EmbedData";

    /// <summary>Where a pack is installed; none when its file name, which comes from the server, leads out of the cache.</summary>
    /// <param name="verdoName">A manifest's file name.</param>
    public static string? GetVerdoInstallPath(string verdoName) => Storage.PathInside(Game.Storage.CacheFolder, verdoName);

    public static string GetIndexFilename(string basename, string appVersion) => string.IsNullOrEmpty(appVersion) ? basename : $"{basename}_{appVersion}";

    public static Manifest? GetManifest(VerdoIndex verdoIndex, string verdoName) => verdoIndex.Index.GetValueOrDefault(verdoName);

    /// <summary>The pack that holds a file.</summary>
    public static Manifest? GetManifestByFilepath(VerdoIndex verdoIndex, string filepath) => verdoIndex.FileIndex.GetValueOrDefault(filepath);

    /// <summary>The cue sheet that holds a cue, or an empty text.</summary>
    public static string GetCueSheetNameByCueName(VerdoIndex verdoIndex, string cueName) => verdoIndex.CueIndex.GetValueOrDefault(cueName, "");

    /// <summary>Every file in whose path the pattern is found anywhere.</summary>
    public static IEnumerable<string> GetFilepathRegex(VerdoIndex verdoIndex, string pattern) =>
        verdoIndex.FileIndex.Keys.Where(path => Regex.IsMatch(path, pattern));

    /// <summary>Whether the first version is lower than the second.</summary>
    public static bool IsVersionUp(string srcVersion, string dstVersion) => IndexJoin.IsVersionUp(srcVersion, dstVersion);

    /// <summary>The folder of the data that comes with the application.</summary>
    public static string GetEmbedPath() => Game.Loop.Options.BuiltInFolder;

    /// <summary>Whether the whole file is on this device. One of another size was cut off, or belongs to another version.</summary>
    public static bool IsInstalled(Manifest manifest) =>
        GetVerdoInstallPath(manifest.FileName) is { } path && new FileInfo(path) is { Exists: true } file && file.Length == manifest.FileSize;

    /// <summary>Whether a pack can be used as it is.</summary>
    /// <param name="manifest">The pack in the index of the content server.</param>
    /// <param name="isEmbedOrNewVersion">The built-in copy counts too, unless the server has a newer one.</param>
    public static bool IsUsable(Manifest manifest, bool isEmbedOrNewVersion) =>
        isEmbedOrNewVersion && BindoraService.Instance.GetCurrentEmbed(manifest.Name) is not null || IsInstalled(manifest);

    /// <summary>
    /// Removes packs that the content server no longer has, and what an installation left that was cut off; nobody else ever would. Returns
    /// how many.
    /// </summary>
    public static int RemoveOutdated(VerdoIndex verdoIndex)
    {
        var listed = verdoIndex.List.Select(static manifest => manifest.FileName).ToHashSet();
        var outdated = Directory.GetFiles(Game.Storage.CacheFolder, "*.verdo*").Where(file => !listed.Contains(Path.GetFileName(file))).ToArray();
        foreach (var file in outdated) File.Delete(file);
        return outdated.Length;
    }

    /// <summary>Lets go of a pack. The tutorial's first part keeps all of them at hand.</summary>
    public static void Unbind(string verdoName)
    {
        if (!TutorialService.IsTutorialPart1()) BindoraService.Instance.UnbindVerdo(verdoName);
    }

    public static void UnbindVerdoByFile(string fileName) => Unbind(BindoraService.Instance.GetVerdoName(fileName));

    /// <summary>Removes all installed packs. Those in use can be read on.</summary>
    public static void ClearCache()
    {
        foreach (var file in Directory.GetFiles(Game.Storage.CacheFolder)) File.Delete(file);
    }

    /// <summary>Copies a folder with all below it, for the tools that put built-in data together. What is there already stays.</summary>
    public static void CopyDirectory(string srcPath, string dstPath)
    {
        Directory.CreateDirectory(dstPath);
        foreach (var file in Directory.GetFiles(srcPath).Where(static file => Path.GetExtension(file) != ".meta"))
            if (Path.Combine(dstPath, Path.GetFileName(file)) is var copy && !File.Exists(copy)) File.Copy(file, copy);
        foreach (var folder in Directory.GetDirectories(srcPath)) CopyDirectory(folder, Path.Combine(dstPath, Path.GetFileName(folder)));
    }
}
