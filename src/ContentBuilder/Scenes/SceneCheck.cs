/*
 * Turns scene-like text files into XML trees and gathers the errors of several checks into one
 * sorted list of problems. Check first reads every file, then examines each tree by itself with
 * CheckedContent as its view of the other files, and finally runs the checks that compare files
 * with each other. The trees must all be read before the first of these checks, since templates
 * and animations are looked up among them.
 */
using System.Collections.Concurrent;
using System.Xml.Linq;
using Tivane.Art.Catalogue;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Parses all scenes, templates, animations and settings files with the game's own code, and reports every mistake in them.</summary>
public sealed class SceneCheck : IContentCheck
{
    public SceneCheck() => SceneTypes.Register(typeof(TivaneConfig).Assembly);

    /// <summary>
    /// Each error must name a file among the sources, because the last step looks it up there to
    /// make the problem.
    /// </summary>
    public IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths)
    {
        var sources = texts.Where(text => text.Is(".scene", ".prefab", AnimatorController.Extension, DataAsset.Extension, ".renderTexture"))
            .ToDictionary(source => source.Path);
        var roots = new Dictionary<string, XElement>();
        var errors = new List<SceneError>();
        foreach (var source in sources.Values)
            try
            {
                // A file that can't be read gets no entry here, so later checks skip it and
                // lookups of it return null, while its own errors are still reported.
                roots[source.Path] = SceneText.Read(source.Path, source.Bytes);
            }
            catch (SceneFormatException exception)
            {
                errors.AddRange(exception.Errors);
            }
        var content = new CheckedContent(roots, paths);
        // Files are examined in parallel, so the trees must not change from here on. The results
        // are added to the list by the calling thread alone.
        errors.AddRange(roots.AsParallel().SelectMany(file => SceneTreeCheck.Find(file.Key, file.Value, content)));
        errors.AddRange([
            .. LayerMistakes.Find(roots), .. ScreenMistakes.Find(roots), .. SettingsCycles.Find(roots), .. SameViews(sources.Keys),
            .. TextIdMistakes.Find(roots, TextFiles.IdsIn(texts)),
        ]);
        // A mistake in a template is found again in every file that uses the template, so duplicates are removed.
        return errors.Distinct().OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line)
            .Select(error => sources[error.File].Wrong(error.Line, error.Message));
    }

    /// <summary>
    /// Sorted first, so that the same file counts as the first in every build. Of three scenes with
    /// one name in different folders, the second and third are reported. It is given paths instead
    /// of trees, so unreadable scenes count, too.
    /// </summary>
    private static IEnumerable<SceneError> SameViews(IEnumerable<string> paths) =>
        from view in paths.Where(path => path.EndsWith(".scene")).Order(StringComparer.Ordinal).GroupBy(path => Path.GetFileNameWithoutExtension(path))
        from second in view.Skip(1)
        select new SceneError(second, 0, $"views are opened by their names, and {view.First()} is a '{view.Key}' already; rename one of them");

    private sealed class CheckedContent(Dictionary<string, XElement> roots, IReadOnlySet<string> paths) : ISceneContent
    {
        private static readonly HashSet<string> inAtlas = [.. Picture.All.Where(picture => picture.Atlas is not null).Select(picture => picture.Path)];

        /// <summary>
        /// Shared by the threads of the parallel check. Two of them may read the same controller at
        /// once, but only one result is kept.
        /// </summary>
        private readonly ConcurrentDictionary<string, AnimatorController> controllers = [];

        /// <summary>Paths of all templates that other files use.</summary>
        private readonly HashSet<string> parts =
        [
            .. from root in roots
               from use in root.Value.DescendantsAndSelf("Use").Attributes("template")
               let near = AssetPath.FolderOf(root.Key) + use.Value
               select paths.Contains(near) ? near : use.Value,
        ];

        public IEnumerable<string> Paths => paths;

        public bool IsPartOfOthers(string path) => parts.Contains(path);

        public bool Has(string path) => paths.Contains(path);

        public bool IsInAtlas(string path) => inAtlas.Contains(path);

        public XElement? FindTemplate(string path) => path.EndsWith(".prefab") ? roots.GetValueOrDefault(path) : null;

        public XElement? FindAnimation(string path) => path.EndsWith(AnimatorController.Extension) ? roots.GetValueOrDefault(path) : null;

        /// <summary>
        /// Null if the extension is a different one or the file wasn't read.
        /// </summary>
        public AnimatorController? FindController(string path) =>
            FindAnimation(path) is { } root ? controllers.GetOrAdd(path, _ => new AnimatorReader(this).Read(path, root)) : null;
    }
}
