using System.Numerics;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>
/// Reads the field values of components and records from XML. Runs after all objects of the file have been read, because fields may refer to any of
/// them.
/// </summary>
internal sealed class FieldReader(FileScope file)
{
    private const string From = "from";

    public void Read(ComponentNode component, XElement element)
    {
        foreach (var (member, value) in ReadFields(component.Class, element)) component.Set(member, value);
    }

    public List<(SceneMember Member, NodeValue Value)> ReadFields(SceneClass type, XElement element)
    {
        var fields = ReadAttributes(type, element.Attributes().Where(attribute => attribute.Name.LocalName != From));
        foreach (var text in element.Nodes().OfType<XText>())
            file.Report(text,
                $"'{text.Value.Trim()}' stands in no field of {type.Name}; write it as one, such as {(type.Find("text") is null ? "name" : "text")}=\"…\"");
        if (element.HasElements)
            foreach (var sameName in element.Elements().GroupBy(item => item.Name.LocalName))
                ReadField(type, sameName.Key, sameName.First(), member => ReadElements(member, [.. sameName]), fields);
        if (element.Attribute(From) is { } from) ReadFrom(type, from, fields);
        return fields;
    }

    public List<(SceneMember Member, NodeValue Value)> ReadAttributes(SceneClass type, IEnumerable<XAttribute> attributes)
    {
        var fields = new List<(SceneMember Member, NodeValue Value)>();
        foreach (var attribute in attributes)
            ReadField(type, attribute.Name.LocalName, attribute, member => ReadText(member, attribute.Value, attribute), fields);
        return fields;
    }

    private void ReadField(SceneClass type, string name, XObject place, Func<SceneMember, NodeValue> read, List<(SceneMember Member, NodeValue Value)> fields)
    {
        if (type.Find(name) is not { } member)
        {
            file.Report(place, UnknownField(type, name));
            return;
        }
        try
        {
            fields.Add((member, read(member)));
        }
        catch (FormatException exception)
        {
            file.Report(place, $"{type.Name} {name}: {exception.Message}");
        }
    }

    public static string UnknownField(SceneClass type, string name)
    {
        if (name is "Object" or "Use" or "Set" || SceneTypes.Find(name, typeof(Component)).Count > 0)
            return $"<{name}> must stand beside <{type.Name}>, not inside it";
        if (type.HasMember(name)) return $"files can't set '{name}' in {type.Name}; mark it [FromScene] there";
        // Capitals don't matter in field names. The suggested names begin with a small letter if the mistyped one does.
        var names = type.Members.Select(member => char.IsLower(name[0]) ? char.ToLowerInvariant(member.Name[0]) + member.Name[1..] : member.Name).ToList();
        return $"no field '{name}' in {type.Name}{NearestName.HintOr($"; it has {string.Join(", ", names)}", name, names)}";
    }

    /// <summary>Reads a field that is written as a single text, including events.</summary>
    private NodeValue ReadText(SceneMember member, string text, XObject place) =>
        member.IsEvent ? new EventReader(file, ReadValue).Read(member.Type, text, place) : ReadValue(member.Type, text, place);

    /// <summary>Reads a field from all elements that have its name. Only a list can have more than one.</summary>
    private NodeValue ReadElements(SceneMember member, List<XElement> elements)
    {
        if (SceneValueType.Of(member.Type).Item is { } item)
            return new ListValue(member.Type, item, [.. elements.Select(element => ReadElement(item, element))]);
        if (elements.Count > 1) throw new FormatException($"it holds one value, and {elements.Count} are written");
        return member.IsEvent ? ReadText(member, elements[0].Value.Trim(), elements[0]) : ReadElement(member.Type, elements[0]);
    }

    /// <summary>
    /// Reads a value that is written as an element. The fields of a record are the element's attributes; any other value is the element's text, which
    /// suits long texts.
    /// </summary>
    private NodeValue ReadElement(Type type, XElement element)
    {
        var record = Nullable.GetUnderlyingType(type) ?? type;
        return SceneValueType.Of(record).Kind == ValueKind.Record ? new RecordValue(record, ReadFields(SceneClass.Of(record), element))
            : ReadValue(type, element.Value.Trim(), element);
    }

    /// <summary>Reads any value but an event from its text.</summary>
    public NodeValue ReadValue(Type type, string text, XObject place)
    {
        var valueType = SceneValueType.Of(type);
        if (valueType.Kind == ValueKind.Plain) return new PlainValue(SceneValue.Parse(type, text));
        if (valueType.Kind == ValueKind.List)
            return new ListValue(type, valueType.Item!, [.. SplitList(valueType.Item!, text).Select(part => ReadValue(valueType.Item!, part, place))]);
        if (text is "" or SceneValue.None) return PlainValue.None;
        return valueType.Kind switch
        {
            ValueKind.Asset => ReadAsset(type, text, place),
            ValueKind.Reference => ReadReference(type, text),
            _ => throw new FormatException("it is a record, not a single value; write it as an element inside"),
        };
    }

    /// <summary>
    /// Splits a list's text into its items. They are separated by commas if the text has any, otherwise by spaces. In a list of vectors or
    /// rectangles, every 2, 3 or 4 numbers form an item.
    /// </summary>
    internal static IEnumerable<string> SplitList(Type item, string text)
    {
        var size = item == typeof(Vector2) ? 2 : item == typeof(Vector3) ? 3 : item == typeof(Vector4) || item == typeof(Rect) ? 4 : 1;
        if (size == 1)
            return text.Contains(',') ? text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : SceneValue.Split(text);
        var numbers = SceneValue.Split(text);
        return numbers.Length % size == 0 ? numbers.Chunk(size).Select(chunk => string.Join(' ', chunk))
            : throw SceneValue.Wrong(text, $"{size} numbers for each item");
    }

    private AssetValue ReadAsset(Type type, string text, XObject place)
    {
        if (text[0] == '#') throw new FormatException($"it takes a {type.Name} by its path, not an object of this file");
        if (EndingOf(type) is { } ending && !text.EndsWith(ending)) throw SceneValue.Wrong(text, $"a file that ends with {ending}");
        if (type != typeof(Template) && text.EndsWith(".prefab")) throw SceneValue.Wrong(text, $"a {type.Name}, not a template");
        var path = file.Locate(text);
        if (type == typeof(Texture) && file.Content.IsInAtlas(path))
            throw new FormatException($"'{text}' shares its texture with other pictures; show it as a sprite, by an <Image>");
        if (!file.Content.Has(path)) file.ReportMissing(place, $"there is no {type.Name} '{path}'{file.HintForPath(path)}");
        return new(type, path);
    }

    private static string? EndingOf(Type type) =>
        type == typeof(Template) ? ".prefab"
        : type == typeof(Sprite) ? ".png"
        : type == typeof(Font) ? ".font"
        : type == typeof(AnimatorController) ? AnimatorController.Extension
        : type.IsSubclassOf(typeof(DataAsset)) ? DataAsset.Extension
        : null;

    private NodeValue ReadReference(Type type, string text)
    {
        if (text[0] != '#') throw new FormatException($"'{text}' should be a {type.Name} of this file, such as #{(text.Contains('.') ? "Name" : text)}");
        return Refer(file.Find(text[1..]), type);
    }

    /// <summary>Returns a reference to the object or, depending on the field's type, to one of its components.</summary>
    private static NodeValue Refer(ObjectNode node, Type type)
    {
        if (type == typeof(SceneObject) || type == typeof(Transform)) return new ObjectValue(node, type == typeof(Transform));
        if (node.Components.Find(component => type.IsAssignableFrom(component.Class.Type)) is { } found) return new ComponentValue(found);
        if (node.IsUncertain) return PlainValue.None;
        var has = node.Components.Count == 0 ? "no components" : string.Join(", ", node.Components.Select(component => component.Class.Name));
        throw new FormatException($"'{node.Name}' is no {type.Name}; it has {has}");
    }

    /// <summary>
    /// Reads the attribute <c>from="#Object"</c>, which fills all reference fields that the file doesn't set: the field "title", for example, gets
    /// the object "Title" if there is one below #Object.
    /// </summary>
    private void ReadFrom(SceneClass type, XAttribute from, List<(SceneMember Member, NodeValue Value)> fields)
    {
        try
        {
            var source = ((ObjectValue)ReadReference(typeof(SceneObject), from.Value)).Node;
            var names = source.Below().ToLookup(node => node.Name, StringComparer.OrdinalIgnoreCase);
            var missing =
                type.Members.Where(member => SceneValueType.Of(member.Type).Kind == ValueKind.Reference && !fields.Exists(field => field.Member == member));
            var found =
                missing.Where(member => names.Contains(member.Name)).Select(member => (member, Refer(names[member.Name].First(), member.Type))).ToList();
            if (found.Count == 0 && !source.IsUncertain) throw new FormatException($"no object below '{source.Name}' is named like a field of {type.Name}");
            fields.AddRange(found);
        }
        catch (FormatException exception)
        {
            file.Report(from, $"{type.Name} {From}: {exception.Message}");
        }
    }
}
