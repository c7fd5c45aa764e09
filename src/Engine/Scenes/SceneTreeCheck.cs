using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Finds errors in scenes, templates, animations and settings files without running the game. The content builder uses it.</summary>
public static class SceneTreeCheck
{
    /// <summary>Returns all errors of a file and of the templates that it uses.</summary>
    public static IReadOnlyList<SceneError> Find(string path, XElement root, ISceneContent content)
    {
        if (path.EndsWith(AnimatorController.Extension))
        {
            var animations = new AnimatorReader(content);
            animations.Read(path, root);
            return [.. animations.Errors, .. animations.MissingAssets];
        }
        var reader = new ObjectReader(content);
        if (path.EndsWith(".scene"))
            return [.. FindUndrawn(path, root, reader.ReadScene(path, root)), .. reader.FindUnfilled(isTemplate: false), .. reader.Errors,
                .. reader.MissingAssets];
        if (path.EndsWith(".prefab")) reader.ReadTemplate(path, root);
        else reader.ReadSettings(path, root);
        return [.. content.IsPartOfOthers(path) ? [] : reader.FindUnfilled(isTemplate: true), .. reader.Errors, .. reader.MissingAssets];
    }

    private static IEnumerable<SceneError> FindUndrawn(string path, XElement scene, List<ObjectNode> roots) =>
        from root in roots.Zip(scene.Elements().Where(element => element.Name.LocalName is "Object" or "Use"))
        let graphic = GraphicWithoutCanvas(root.First)
        where graphic is not null
        select new SceneError(path, SceneText.LineOf(root.Second),
            $"without a canvas nothing draws the {graphic} in '{root.First.Name}'; write <Canvas /> into it");

    /// <summary>
    /// Returns the class of a graphic below the object that has no canvas above it, or null. Parts that could not be read are skipped, because the
    /// canvas may be there.
    /// </summary>
    private static string? GraphicWithoutCanvas(ObjectNode node)
    {
        if (node.IsUncertain || node.Components.Exists(component => component.Class.Type == typeof(Canvas))) return null;
        return node.Components.Find(component => component.Class.Type.IsSubclassOf(typeof(Graphic)))?.Class.Name
            ?? node.Children.Select(GraphicWithoutCanvas).FirstOrDefault(found => found is not null);
    }
}
