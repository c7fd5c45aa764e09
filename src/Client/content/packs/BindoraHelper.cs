using System.Text.RegularExpressions;
using QIR.CORVANTE;
using Manifest = Tivane.VerdoIndex.Manifest;

namespace Tivane;

/// <summary>Finds packs on this device and in the pack indexes.</summary>
public static class BindoraHelper
{
    /// <summary>Subfolder of the built-in data for sound data during development. The game itself doesn't use it.</summary>
    public static readonly string EmbedDataResourcesPath = "EmbedData";

    /// <summary>
    /// Returns the path at which a pack is stored on this device. The file name comes from the server: if it leads out of the cache folder, returns
    /// null.
    /// </summary>
    /// <param name="verdoName">File name of the pack, from its manifest.</param>
    public static string? GetVerdoInstallPath(string verdoName) => Storage.PathInside(Game.Storage.CacheFolder, verdoName);

    public static string GetIndexFilename(string basename, string appVersion) => string.IsNullOrEmpty(appVersion) ? basename : $"{basename}_{appVersion}";

    public static Manifest? GetManifest(VerdoIndex verdoIndex, string verdoName) => verdoIndex.Index.GetValueOrDefault(verdoName);

    /// <summary>Returns the pack that contains a file, or null if there is none.</summary>
    public static Manifest? GetManifestByFilepath(VerdoIndex verdoIndex, string filepath) => verdoIndex.FileIndex.GetValueOrDefault(filepath);

    /// <summary>Returns the name of the cue sheet that contains a cue, such as "Se/Se.acb", or an empty string if there is none.</summary>
    public static string GetCueSheetNameByCueName(VerdoIndex verdoIndex, string cueName) => verdoIndex.CueIndex.GetValueOrDefault(cueName, "");

    /// <summary>Returns all file paths of the index in which the regular expression matches.</summary>
    public static IEnumerable<string> GetFilepathRegex(VerdoIndex verdoIndex, string pattern) =>
        verdoIndex.FileIndex.Keys.Where(path => Regex.IsMatch(path, pattern));

    /// <summary>Whether the first version is lower than the second.</summary>
    public static bool IsVersionUp(string srcVersion, string dstVersion) => IndexJoin.IsVersionUp(srcVersion, dstVersion);

    /// <summary>Returns the folder with the data that is delivered with the application.</summary>
    public static string GetEmbedPath() => Game.Loop.Options.BuiltInFolder;

    /// <summary>Whether the complete pack is on this device. A file of another size is incomplete, or belongs to another version.</summary>
    public static bool IsInstalled(Manifest manifest) =>
        GetVerdoInstallPath(manifest.FileName) is { } path && new FileInfo(path) is { Exists: true } file && file.Length == manifest.FileSize;

    /// <summary>Whether a pack can be used without a download.</summary>
    /// <param name="manifest">The pack's entry in the content server's index.</param>
    /// <param name="isEmbedOrNewVersion">Whether the built-in copy counts too, if the content server has no newer one.</param>
    public static bool IsUsable(Manifest manifest, bool isEmbedOrNewVersion) =>
        isEmbedOrNewVersion && BindoraService.Instance.GetCurrentEmbed(manifest.Name) is not null || IsInstalled(manifest);

    /// <summary>Returns the paths of all downloaded packs that the index doesn't list, complete or not.</summary>
    public static IEnumerable<string> FindOutdated(VerdoIndex verdoIndex)
    {
        var listed = verdoIndex.List.Select(static manifest => manifest.FileName).ToHashSet();
        // While a pack is being downloaded, its file has a second extension.
        return Directory.GetFiles(Game.Storage.CacheFolder, "*.verdo*")
            .Where(file => !listed.Contains(Path.GetFileName(file)) && !listed.Contains(Path.GetFileNameWithoutExtension(file)));
    }

    /// <summary>
    /// Unloads a pack that a screen no longer needs. Does nothing in the first part of the tutorial, where all packs remain loaded. <see
    /// cref="BindoraService.UnbindVerdo(string)"/> always unloads the pack.
    /// </summary>
    public static void Unbind(string verdoName)
    {
        if (!TutorialService.IsTutorialPart1()) BindoraService.Instance.UnbindVerdo(verdoName);
    }

    /// <summary>Unloads the pack that contains a file, with the same exception as <see cref="Unbind"/>.</summary>
    public static void UnbindVerdoByFile(string fileName) => Unbind(BindoraService.Instance.GetVerdoName(fileName));

    /// <summary>
    /// Deletes all downloaded packs: they are the only files directly in the cache folder. Files that are being read can be read to their end.
    /// </summary>
    public static void ClearCache()
    {
        foreach (var file in Directory.GetFiles(Game.Storage.CacheFolder)) File.Delete(file);
    }

    /// <summary>Copies a folder with its subfolders, except for .meta files. Existing files are not overwritten.</summary>
    public static void CopyDirectory(string srcPath, string dstPath)
    {
        Directory.CreateDirectory(dstPath);
        foreach (var file in Directory.GetFiles(srcPath).Where(static file => Path.GetExtension(file) != ".meta"))
            if (Path.Combine(dstPath, Path.GetFileName(file)) is var copy && !File.Exists(copy)) File.Copy(file, copy);
        foreach (var folder in Directory.GetDirectories(srcPath)) CopyDirectory(folder, Path.Combine(dstPath, Path.GetFileName(folder)));
    }
}
