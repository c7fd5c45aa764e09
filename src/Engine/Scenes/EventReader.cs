using System.Reflection;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Parses the value of an event attribute in a scene file: the methods that the event calls, such as "#TitleView.OnTab(2)".</summary>
/// <param name="readArgument">Reads the argument that a method call has in brackets, as a value of the parameter's type.</param>
internal sealed class EventReader(FileScope file, Func<Type, string, XObject, NodeValue> readArgument)
{
    /// <param name="place">The attribute or element with the text. Its line is named in error messages.</param>
    public EventValue Read(Type eventType, string text, XObject place)
    {
        var given = ((ISceneEvent)Activator.CreateInstance(eventType)!).ArgumentType;
        return new([.. Split(text).Select(call => ReadCall(call, given, place)).OfType<EventValue.Call>()]);
    }

    /// <summary>
    /// Splits the attribute's text into method calls. They are separated by spaces, but a space between brackets belongs to an argument.
    /// </summary>
    private static IEnumerable<string> Split(string text)
    {
        var start = 0;
        for (var i = 0; i <= text.Length; i++)
        {
            if (i < text.Length && (text[i] != ' ' || text.LastIndexOf('(', i) > text.LastIndexOf(')', i))) continue;
            if (i > start) yield return text[start..i];
            start = i + 1;
        }
    }

    private EventValue.Call? ReadCall(string call, Type? given, XObject place)
    {
        var bracket = call.IndexOf('(');
        var name = bracket < 0 ? call : call[..bracket];
        var dot = name.LastIndexOf('.');
        if (name[0] != '#' || dot < 0 || bracket >= 0 && call[^1] != ')')
            throw SceneValue.Wrong(call, "an object and a method, such as #TitleView.OnClickMenu or #TitleView.OnTab(2)");
        var argument = bracket < 0 ? "" : call[(bracket + 1)..^1];
        var node = file.Find(name[1..dot]);
        if (FindMethods(node, name[(dot + 1)..]) is var (target, methods)) return Choose(target, methods, argument, given, place);
        if (node.IsUncertain) return null;
        var names = node.Components.SelectMany(component => component.Class.Methods()).Select(method => method.Name);
        throw new FormatException($"there is no method '{name[(dot + 1)..]}' on '{node.Name}' ({string.Join(", ", node.Components.Select(component => component.Class.Name))}){NearestName.Hint(name[(dot + 1)..], names)}");
    }

    /// <summary>
    /// Returns all overloads of a method, or the setter of a property, from the object's first component that has one by this name, or else from the
    /// object itself. Null when there is none.
    /// </summary>
    private static (NodeValue Target, List<MethodInfo> Methods)? FindMethods(ObjectNode node, string name)
    {
        foreach (var component in node.Components)
            if (component.Class.Methods(name) is { Count: > 0 } methods) return (new ComponentValue(component), methods);
        return SceneClass.Of(typeof(SceneObject)).Methods(name) is { Count: > 0 } ofObject ? (new ObjectValue(node, false), ofObject) : null;
    }

    /// <summary>Chooses the overload to call. If the file writes no argument, prefers a method that takes the event's own argument.</summary>
    /// <param name="given">Type of the event's own argument; null if the event has none.</param>
    private EventValue.Call Choose(NodeValue target, List<MethodInfo> methods, string argument, Type? given, XObject place)
    {
        if (argument.Length > 0)
        {
            var method = methods.Find(method => method.GetParameters().Length == 1) ?? throw new FormatException(methods[0].GetParameters().Length == 0
                ? $"{methods[0].Name} takes no argument; leave ({argument}) out"
                : $"{methods[0].Name} takes {methods[0].GetParameters().Length} arguments; a file can write one");
            return new(target, method, readArgument(method.GetParameters()[0].ParameterType, argument, place));
        }
        if (methods.Find(method => method.GetParameters() is [var parameter] && parameter.ParameterType.IsAssignableFrom(given)) is { } taking)
            return new(target, taking, null);
        if (methods.Find(method => method.GetParameters().Length == 0) is { } plain) return new(target, plain, null);
        var expected = string.Join(", ", methods[0].GetParameters().Select(parameter => parameter.ParameterType.Name));
        throw new FormatException($"{methods[0].Name} needs an argument ({expected}), and this event hands over {given?.Name ?? "none"}; write it behind the name, such as {methods[0].Name}(2)");
    }
}
