using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>
/// Checks an animation against the scene that uses it: finds properties that it animates, and methods that it calls, which the scene's objects do not
/// have. Skips objects that could not be read completely, since their mistakes are reported already.
/// </summary>
internal static class AnimatorCheck
{
    /// <param name="node">The animator's object as written in the scene file, with everything below it.</param>
    /// <param name="element">The animator's XML element.</param>
    /// <param name="file">The scene or template file that contains the animator.</param>
    public static void Report(ObjectNode node, XElement element, FileScope file)
    {
        if (element.Attributes().FirstOrDefault(IsController) is not { } attribute) return;
        var path = file.Locate(attribute.Value);
        if (!file.Content.Has(path) || file.Content.FindController(path) is not { } controller) return;
        foreach (var mistake in Find(node, controller).Distinct()) file.Report(attribute, $"{System.IO.Path.GetFileName(path)} {mistake}");
    }

    private static bool IsController(XAttribute attribute) => attribute.Name.LocalName.Equals(nameof(Animator.Controller), StringComparison.OrdinalIgnoreCase);

    private static IEnumerable<string> Find(ObjectNode node, AnimatorController controller)
    {
        foreach (var (on, property) in controller.Targets)
            if (FindObject(node, on, out var mistake) is not { } target)
            {
                if (mistake is not null) yield return $"changes {mistake}";
            }
            else if (!target.IsUncertain && !property.IsOn(target))
                yield return $"changes {property.Name} of '{target.Name}', which has no {property.OwnerNames}";
        foreach (var call in controller.States.SelectMany(state => state.Calls))
            if (FindObject(node, call.On, out var mistake) is not { } target)
            {
                if (mistake is not null) yield return $"calls {call.Method} of {mistake}";
            }
            else if (!target.IsUncertain && !target.Components.Exists(component => call.FindIn(component.Class) is not null))
            {
                var names = target.Components.SelectMany(component => component.Class.Methods()).Select(method => method.Name);
                yield return $"calls {call.Method}, and '{target.Name}' has no such method{NearestName.Hint(call.Method, names)}";
            }
    }

    /// <summary>
    /// Returns null with a message if the path is wrong. Returns null without a message below a missing template, since that is reported elsewhere.
    /// </summary>
    private static ObjectNode? FindObject(ObjectNode node, string path, out string? mistake)
    {
        mistake = null;
        var at = node;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (at.IsMissing) return null;
            if (at.Children.Find(child => child.Name == name) is not { } next)
            {
                var hint = NearestName.Hint(name, at.Children.Select(child => child.Name));
                if (!at.Children.Exists(child => child.IsMissing)) mistake = $"'{path}', and there is no '{name}' in '{at.Name}'{hint}";
                return null;
            }
            at = next;
        }
        return at;
    }
}
