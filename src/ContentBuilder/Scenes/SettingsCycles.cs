/*
 * Follows the references between settings files to find those that lead back to their start. Find
 * takes each reference of a file as the first step of a way, and WayTo searches on from there,
 * depth first, with References listing the next steps. Every file on a cycle gets its own error,
 * at the reference where the way begins.
 */
using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Reports settings files that refer to themselves, directly or through other files. Settings are loaded together with everything they refer to, so
/// such a file would never finish loading.
/// </summary>
internal static class SettingsCycles
{
    public static IEnumerable<SceneError> Find(IReadOnlyDictionary<string, XElement> roots) =>
        from root in roots
        where root.Key.EndsWith(DataAsset.Extension)
        from reference in References(root.Key, root.Value, roots)
        let way = WayTo(root.Key, [root.Key, reference.Path], roots)
        where way is not null
        select new SceneError(root.Key, SceneText.LineOf(reference.Place), $"settings can't lead back to themselves: {string.Join(" → ", way)}");

    /// <summary>
    /// Looks for paths in attributes and in text, which may hold several. A file in the same folder
    /// takes precedence over a full path. Only paths with an entry in the roots are returned, so
    /// WayTo can look them up without a check.
    /// </summary>
    private static IEnumerable<(string Path, XObject Place)> References(string file, XElement root, IReadOnlyDictionary<string, XElement> roots)
    {
        var folder = AssetPath.FolderOf(file);
        var attributes = root.DescendantsAndSelf().Attributes().Select(attribute => (attribute.Value, Place: (XObject)attribute));
        var texts = root.DescendantNodes().OfType<XText>().Select(text => (text.Value, Place: (XObject)text));
        foreach (var (value, place) in attributes.Concat(texts))
            foreach (var part in value.Split([' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries))
                if (part.EndsWith(DataAsset.Extension) && (roots.ContainsKey(folder + part) ? folder + part : part) is var path && roots.ContainsKey(path))
                    yield return (path, place);
    }

    private static List<string>? WayTo(string goal, List<string> way, IReadOnlyDictionary<string, XElement> roots)
    {
        if (way[^1] == goal) return way;
        // The goal is already the first entry of the way, so it needs an exception from the rule
        // against visiting a file twice. That rule ends the search in cycles without the goal: if
        // A leads to B, and B and C to each other, A gets no error.
        foreach (var (path, _) in References(way[^1], roots[way[^1]], roots))
            if ((path == goal || !way.Contains(path)) && WayTo(goal, [.. way, path], roots) is { } found) return found;
        return null;
    }
}
