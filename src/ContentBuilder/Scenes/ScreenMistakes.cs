using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>Views lie on each other by their numbers, which a canvas has only from the common template.</summary>
internal static class ScreenMistakes
{
    public static IEnumerable<SceneError> Find(IReadOnlyDictionary<string, XElement> roots) =>
        from root in roots
        where root.Key.EndsWith(SceneFile.Extension)
        from view in root.Value.Elements("Object")
        where view.Element(nameof(Canvas)) is { } canvas && canvas.Attribute("sortingLayerName") is null && view.Element("SortableCanvas") is null
        let name = view.Attribute("name")?.Value
        select new SceneError(root.Key, SceneText.LineOf(view),
            $"other views may cover '{name}'; begin it with <Use template=\"Tivane/Common/Prefab/Screen.prefab\" name=\"{name}\"> instead of <Object> and <Canvas />");
}
