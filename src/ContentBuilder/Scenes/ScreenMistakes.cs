using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Reports views that don't use the common template for screens. Only with it does a view's canvas get a position in the stack of open views;
/// otherwise other views may cover it.
/// </summary>
internal static class ScreenMistakes
{
    private const string Template = "Tivane/Common/Prefab/Screen.prefab";

    public static IEnumerable<SceneError> Find(IReadOnlyDictionary<string, XElement> roots) =>
        from root in roots
        where root.Key.EndsWith(SceneFile.Extension) && roots.ContainsKey(Template)
        from view in root.Value.Elements("Object")
        where view.Element(nameof(Canvas)) is { } canvas && canvas.Attribute("sortingLayerName") is null && view.Element("SortableCanvas") is null
        let name = view.Attribute("name")?.Value
        select new SceneError(root.Key, SceneText.LineOf(view),
            $"other views may cover '{name}'; begin it with <Use template=\"{Template}\" name=\"{name}\"> instead of <Object> and <Canvas />");
}
