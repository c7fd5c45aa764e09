/*
 * Turns the target of a command into objects or a screen position by walking the open scenes. Find
 * and Missing share the Visit methods, which pass over hidden scenes and inactive objects, so
 * these count as missing. Dump walks on its own and lists them too. Nothing is cached: each call
 * reads the scenes as they are now, which lets the driver repeat a search after every frame until
 * it succeeds.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Tivane.Engine;

/// <summary>Finds the objects that the driver's commands name, among those on the screen.</summary>
internal static class ScreenFinder
{
    /// <summary>
    /// Returns the active objects with the given name, end of path or (in quotation marks) text. Those in the topmost scene come first.
    /// </summary>
    public static List<SceneObject> Find(string target)
    {
        var found = new List<SceneObject>();
        var text = target.Length > 1 && target[0] == '"' && target[^1] == '"' ? target[1..^1] : null;
        // Runs backwards because the topmost scene is the last in the list, and callers such as
        // PlaceOf take the first match.
        for (var i = Game.Scenes.Open.Count - 1; i >= 0; i--)
            Visit(Game.Scenes.Open[i], item =>
            {
                if (text is not null ? item.Get<IShowsText>()?.Text == text : Matches(item, target)) found.Add(item);
            });
        return found;
    }

    public static string OpenScenes => Game.Scenes.Open.Count == 0 ? "Nothing is open." : $"Open are: {string.Join(", ", Game.Scenes.Open)}.";

    /// <summary>Returns the error message for an object or text that is not on the screen. Suggests a similar one.</summary>
    public static string Missing(string target)
    {
        var isText = target.StartsWith('"');
        // Explains a path that leaves out a step. For 'Frame/Yes' and an object at
        // Main/Frame/Buttons/Yes, the path with a slash in front contains '/Frame/' at index 5,
        // and the text from index 6 on, 'Frame/Buttons/Yes', is suggested. The slashes make sure
        // that only whole names match.
        if (!isText && target.Split('/') is [var first, .., var last]
            && Find(last).Select(static item => $"/{item.PathInScene}").FirstOrDefault(path => path.Contains($"/{first}/")) is { } path)
            return $"No active object is called '{target}'; a path names every step, as in '{path[(path.IndexOf($"/{first}/") + 1)..]}'.";
        var names = new HashSet<string>();
        foreach (var scene in Game.Scenes.Open)
            Visit(scene, item =>
            {
                if (!isText) names.Add(item.Name);
                else if (item.Get<IShowsText>()?.Text is { Length: > 0 } text) names.Add(text);
            });
        var what = isText ? $"Nothing on the screen shows {target}" : $"No active object is called '{target}'";
        return $"{what}{NearestName.HintOr(".", target.Trim('"'), names)} {OpenScenes}";
    }

    /// <summary>Parses a position such as "640,360", in screen units from the lower left corner.</summary>
    public static bool TryReadPlace(string target, out Vector2 place)
    {
        // The result counts only if true is returned: after a failure in the second number, X is
        // already set. Whether the position is on the screen is not checked here.
        place = default;
        if (target.Split(',') is not [var x, var y] || !float.TryParse(x, CultureInfo.InvariantCulture, out place.X)) return false;
        return float.TryParse(y, CultureInfo.InvariantCulture, out place.Y);
    }

    /// <summary>
    /// Does not wait: an object that is missing now fails at once. If several match, the first one
    /// is used.
    /// </summary>
    public static Vector2 PlaceOf(string target) =>
        TryReadPlace(target, out var place) ? place : Find(target) is [var found, ..] ? PlaceOf(found) : throw new DriverException(Missing(target));

    public static Vector2 PlaceOf(SceneObject item) => Game.Display.ToScreen(item.Transform, item.Transform.Rect.Center);

    /// <summary>Returns the text on an object, or the first text below it.</summary>
    public static string? TextOf(SceneObject item) => item.GetBelow<IShowsText>()?.Text;

    public static string Dump()
    {
        var text = new StringBuilder();
        foreach (var scene in Game.Scenes.Open)
        {
            text.Append(CultureInfo.InvariantCulture, $"{scene} {scene.Path}\n");
            foreach (var root in scene.Roots) Dump(root, 1, text);
        }
        return text.ToString();
    }

    /// <summary>
    /// Writes one line for each object, indented by two spaces per level. An inactive object ends
    /// its branch, so nothing below it is listed. A component whose text is null appears with empty
    /// quotation marks.
    /// </summary>
    private static void Dump(SceneObject item, int depth, StringBuilder text)
    {
        text.Append(' ', depth * 2).Append(item.Name);
        if (!item.Active)
        {
            text.Append(" (inactive)\n");
            return;
        }
        foreach (var component in item.Components)
        {
            text.Append(' ').Append(component.GetType().Name);
            if (component is IShowsText { Text: var shown }) text.Append(CultureInfo.InvariantCulture, $" \"{shown}\"");
            if (component is Selectable control) text.Append(CultureInfo.InvariantCulture, $"={control.State}");
        }
        text.Append('\n');
        foreach (var child in item.Children) Dump(child, depth + 1, text);
    }

    /// <summary>
    /// Compares from the last name upwards, so 'Frame/Yes' needs an object Yes whose direct parent
    /// is Frame. If the path has more steps than the object has ancestors, at becomes null and the
    /// comparison fails.
    /// </summary>
    private static bool Matches(SceneObject item, string target)
    {
        var at = item;
        var parts = target.Split('/');
        for (var i = parts.Length - 1; i >= 0; i--, at = at.Parent)
            if (at?.Name != parts[i]) return false;
        return true;
    }

    private static void Visit(Scene scene, Action<SceneObject> visit)
    {
        if (!scene.IsShown) return;
        foreach (var root in scene.Roots) Visit(root, visit);
    }

    /// <summary>
    /// Calls visit for a parent before its children, and skips everything below an inactive object.
    /// </summary>
    private static void Visit(SceneObject item, Action<SceneObject> visit)
    {
        if (!item.IsActive) return;
        visit(item);
        foreach (var child in item.Children) Visit(child, visit);
    }
}
