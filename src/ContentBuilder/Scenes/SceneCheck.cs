using System.Collections.Concurrent;
using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Reads every scene, template, animation and settings file as the game will, and reports all that it could not build.</summary>
public sealed class SceneCheck : IContentCheck
{
    public SceneCheck() => SceneTypes.Register(typeof(TivaneConfig).Assembly);

    public IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths)
    {
        var sources = texts.Where(text => text.Is(".scene", ".prefab", AnimatorController.Extension, DataAsset.Extension)).ToDictionary(source => source.Path);
        var roots = new Dictionary<string, XElement>();
        var errors = new List<SceneError>();
        foreach (var source in sources.Values)
            try
            {
                roots[source.Path] = SceneText.Read(source.Path, source.Bytes);
            }
            catch (SceneFormatException exception)
            {
                errors.AddRange(exception.Errors);
            }
        var content = new CheckedContent(roots, paths);
        errors.AddRange(roots.AsParallel().SelectMany(file => SceneMistakes.Find(file.Key, file.Value, content)));
        // A template's mistake shows in every file that uses it.
        return errors.Distinct().OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line).Select(error => sources[error.File].Wrong(error.Line, error.Message));
    }

    private sealed class CheckedContent(Dictionary<string, XElement> roots, IReadOnlySet<string> paths) : ISceneContent
    {
        private readonly ConcurrentDictionary<string, AnimatorController> controllers = [];

        public IEnumerable<string> Paths => paths;

        public bool Has(string path) => paths.Contains(path);

        public XElement? FindTemplate(string path) => path.EndsWith(".prefab") ? roots.GetValueOrDefault(path) : null;

        public XElement? FindAnimation(string path) => path.EndsWith(AnimatorController.Extension) ? roots.GetValueOrDefault(path) : null;

        public AnimatorController? FindController(string path) =>
            FindAnimation(path) is { } root ? controllers.GetOrAdd(path, _ => new AnimatorReader(this).Read(path, root)) : null;
    }
}
