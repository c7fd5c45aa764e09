using System.Xml.Linq;
using IO = System.IO.Path;

namespace Tivane.Engine;

/// <summary>
/// Context of one file while it is being read: resolves its #Name references and relative paths, and collects its errors. <paramref name="user"/> is
/// the file that uses this one as a template.
/// </summary>
internal sealed class FileScope(string path, ISceneContent content, List<SceneError> errors, List<SceneError> missingAssets, FileScope? user)
{
    private readonly string folder = AssetPath.FolderOf(path);

    /// <summary>The objects written in this file, without those inside the templates that it uses.</summary>
    private readonly Dictionary<string, List<(ObjectNode Node, int Line)>> named = [];

    public string Path => path;

    public ISceneContent Content => content;

    /// <summary>Components whose fields are still to be read. That happens once all objects of the file have been created.</summary>
    public List<(ObjectNode Object, ComponentNode Component, XElement Element)> Unread { get; } = [];

    private FileScope? User => user;

    /// <summary>Creates the scope for a template file that this file uses.</summary>
    public FileScope Use(string template) => new(template, content, errors, missingAssets, this);

    /// <summary>
    /// Returns the chain of files, such as "a → b → a", if using <paramref name="template"/> in this file would make a file contain itself. Otherwise
    /// null.
    /// </summary>
    public string? FindCycle(string template)
    {
        var chain = new List<string> { template };
        for (var at = this; at is not null; at = at.User)
        {
            chain.Insert(0, at.Path);
            if (at.Path == template) return string.Join(" → ", chain);
        }
        return null;
    }

    public void Report(XObject place, string message) => errors.Add(new(path, SceneText.LineOf(place), message));

    /// <summary>Reports an asset that does not exist: an error for the content builder, but at most a warning in the running game.</summary>
    public void ReportMissing(XObject place, string message) => missingAssets.Add(new(path, SceneText.LineOf(place), message));

    /// <summary>Registers an object, so that references in this file can find it by its name.</summary>
    public void Register(ObjectNode node, XElement element)
    {
        if (!named.TryGetValue(node.Name, out var same)) named[node.Name] = same = [];
        same.Add((node, SceneText.LineOf(element)));
    }

    /// <summary>Returns the object that a reference such as "#Name" or "#Name/Below" points to. The argument has no "#".</summary>
    public ObjectNode Find(string reference)
    {
        var slash = reference.IndexOf('/');
        var name = slash < 0 ? reference : reference[..slash];
        if (!named.TryGetValue(name, out var found)) throw new FormatException($"there is no object '{name}' in this file{HintFor(name)}");
        if (found.Count > 1)
            throw new FormatException($"'#{name}' could be any of {found.Count} objects, in the lines {string.Join(", ", found.Select(item => item.Line))}; give each a name of its own");
        var node = found[0].Node;
        return slash < 0 ? node : FindBelow(node, reference[(slash + 1)..]);
    }

    private string HintFor(string name)
    {
        var owners = named.Values.SelectMany(static same => same).Select(static item => item.Node).Where(node => node.Below().Any(below => below.Name == name));
        return owners.MinBy(static node => node.Below().Count()) is { } owner ? $"; a template has it, so write #{owner.Name}/{name}"
            : NearestName.Hint(name, named.Keys);
    }

    /// <summary>
    /// Returns the one object at a path below <paramref name="node"/>. Throws if there are several, or if there is none although all templates below
    /// the node could be read.
    /// </summary>
    public static ObjectNode FindBelow(ObjectNode node, string path) => node.Find(path) switch
    {
        [var only] => only,
        [] when node.IsMissing || node.Below().Any(below => below.IsMissing) => new("Unknown") { IsMissing = true },
        [] => throw new FormatException($"there is no '{path}' in '{node.Name}'{NearestName.Hint(path, node.Below().Select(below => below.Name))}"),
        var several => throw new FormatException(
            $"'{path}' could be any of {several.Count} objects in '{node.Name}'; write the path to it, such as {several[0].Parent!.Name}/{path}"),
    };

    /// <summary>
    /// Resolves a path written in this file: relative to the file's folder if the asset exists there, otherwise relative to the content's root.
    /// </summary>
    public string Locate(string asset) => content.Has(folder + asset) ? folder + asset : asset;

    /// <summary>
    /// For error messages about a missing file: suggests the file with the most similar name in any folder, or else lists the files of the folder
    /// that the path names.
    /// </summary>
    public string HintForPath(string asset)
    {
        asset = asset.Replace('\\', '/');
        var paths = content.Paths.Where(other => IO.GetExtension(other) == IO.GetExtension(asset)).ToLookup(other => IO.GetFileNameWithoutExtension(other));
        var name = IO.GetFileNameWithoutExtension(asset);
        if ((paths.Contains(name) ? name : NearestName.Find(name, paths.Select(item => item.Key))) is { } nearest)
        {
            var found = NearestName.Find(asset, paths[nearest]) ?? paths[nearest].First();
            return $"; did you mean '{(found.StartsWith(folder) && !found[folder.Length..].Contains('/') ? found[folder.Length..] : found)}'?";
        }
        var beside = paths.SelectMany(item => item).Where(other => AssetPath.FolderOf(other) == AssetPath.FolderOf(asset)).Select(IO.GetFileName).ToList();
        return beside.Count == 0 ? "" : $"; that folder has {string.Join(", ", beside.Take(20))}{(beside.Count > 20 ? " …" : "")}";
    }
}
