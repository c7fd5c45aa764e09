using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Looks through scenes, templates, animations and settings without a running game.</summary>
public static class SceneMistakes
{
    /// <summary>All mistakes of one file, and those of the templates that it uses.</summary>
    public static IReadOnlyList<SceneError> Find(string path, XElement root, ISceneContent content)
    {
        if (path.EndsWith(AnimatorController.Extension))
        {
            var animations = new AnimatorReader(content);
            animations.Read(path, root);
            return [.. animations.Errors, .. animations.MissingAssets];
        }
        var reader = new ObjectReader(content);
        if (path.EndsWith(".scene")) reader.ReadScene(path, root);
        else if (path.EndsWith(".prefab")) reader.ReadTemplate(path, root);
        else reader.ReadSettings(path, root);
        return [.. reader.Errors, .. reader.MissingAssets];
    }
}
