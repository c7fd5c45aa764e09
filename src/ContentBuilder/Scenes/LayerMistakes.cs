using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Reports layers that no camera draws, if their names resemble that of a layer that is drawn. Layers aren't declared anywhere, so a misspelt name
/// creates a new layer, whose objects are invisible.
/// </summary>
internal static class LayerMistakes
{
    public static IEnumerable<SceneError> Find(IReadOnlyDictionary<string, XElement> roots)
    {
        var drawn = roots.Values.SelectMany(root => root.Descendants(nameof(Camera)))
            .SelectMany(camera => camera.Attribute("layers")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
            .Concat(Layers.Names).ToHashSet();
        return from root in roots
               from layer in root.Value.DescendantsAndSelf().Attributes("layer")
               where !drawn.Contains(layer.Value)
               let hint = NearestName.Hint(layer.Value, drawn)
               where hint.Length > 0
               select new SceneError(root.Key, SceneText.LineOf(layer), $"no camera draws a layer '{layer.Value}'{hint}");
    }
}
