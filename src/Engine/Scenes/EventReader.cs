using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Reads the methods that an event calls, such as "#TitleView.OnTab(2)".</summary>
internal sealed partial class EventReader(FileScope file, Func<Type, string, XObject, NodeValue> readArgument)
{
    public EventValue Read(Type eventType, string text, XObject place)
    {
        var given = ((ISceneEvent)Activator.CreateInstance(eventType)!).ArgumentType;
        var calls = new List<EventValue.Call>();
        foreach (Match match in OneCall().Matches(text))
        {
            if (!match.Groups["method"].Success) throw new FormatException($"'{match.Value}' should be an object and a method, such as #TitleView.OnClickMenu or #TitleView.OnTab(2)");
            var node = file.Find(match.Groups["object"].Value);
            var argument = match.Groups["argument"] is { Success: true } group ? group.Value : null;
            if (ReadCall(node, match.Groups["method"].Value, argument, given, place) is { } call) calls.Add(call);
        }
        return new(calls);
    }

    [GeneratedRegex(@"\#(?<object>[^\s(]+)\.(?<method>\w+)(\((?<argument>[^)]*)\))?(?=\s|$)|\S+")]
    private static partial Regex OneCall();

    private static bool IsNamed(MethodInfo method, string name) => method.Name == name || method.Name == "set_" + name;

    private EventValue.Call? ReadCall(ObjectNode node, string name, string? argument, Type? given, XObject place)
    {
        foreach (var component in node.Components)
            if (component.Class.Methods().Where(method => IsNamed(method, name)).ToList() is { Count: > 0 } methods)
                return Choose(new ComponentValue(component), methods, argument, given, place);
        if (SceneClass.Of(typeof(SceneObject)).Methods().Where(method => IsNamed(method, name)).ToList() is { Count: > 0 } ofObject)
            return Choose(new ObjectValue(node, false), ofObject, argument, given, place);
        if (node.IsUncertain) return null;
        var names = node.Components.SelectMany(component => component.Class.Methods()).Where(method => !method.IsSpecialName).Select(method => method.Name);
        throw new FormatException($"there is no method '{name}' on '{node.Name}' ({string.Join(", ", node.Components.Select(component => component.Class.Name))}){NearestName.Hint(name, names)}");
    }

    private EventValue.Call Choose(NodeValue target, List<MethodInfo> methods, string? argument, Type? given, XObject place)
    {
        if (argument is { Length: > 0 })
        {
            if (methods.Find(method => method.GetParameters().Length == 1) is not { } method) throw new FormatException($"{methods[0].Name} takes no argument that a file can write");
            return new(target, method, readArgument(method.GetParameters()[0].ParameterType, argument, place));
        }
        if (methods.Find(method => given is not null && method.GetParameters() is [var parameter] && parameter.ParameterType.IsAssignableFrom(given)) is { } taking) return new(target, taking, null);
        if (methods.Find(method => method.GetParameters().Length == 0) is { } plain) return new(target, plain, null);
        var expected = string.Join(", ", methods[0].GetParameters().Select(parameter => parameter.ParameterType.Name));
        throw new FormatException($"{methods[0].Name} needs an argument ({expected}), and the event hands over {given?.Name ?? "none"}; write it behind the name, such as {methods[0].Name}(2)");
    }
}
