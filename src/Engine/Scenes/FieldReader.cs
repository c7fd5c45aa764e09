using System.Reflection;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Reads what a file writes into the fields of components and records, when all its objects are known.</summary>
internal sealed class FieldReader(FileScope file)
{
    private const string From = "from";

    public void Read(ComponentNode component, XElement element)
    {
        foreach (var (member, value) in ReadFields(component.Class, element)) component.Set(member, value);
    }

    public List<(SceneMember Member, NodeValue Value)> ReadFields(SceneClass type, XElement element)
    {
        var fields = new List<(SceneMember Member, NodeValue Value)>();
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name != From && Find(type, name, attribute) is { } member) Try(attribute, $"{type.Name} {name}", () => fields.Add((member, ReadMember(member, attribute.Value, attribute))));
        }
        foreach (var sameName in element.Elements().GroupBy(item => item.Name.LocalName))
            if (Find(type, sameName.Key, sameName.First()) is { } member) Try(sameName.First(), $"{type.Name} {sameName.Key}", () => fields.Add((member, ReadElements(member, [.. sameName]))));
        if (element.Attribute(From) is { } from) Try(from, $"{type.Name} {From}", () => AddFrom(type, from.Value, fields));
        return fields;
    }

    private static bool IsReference(Type type) => type == typeof(SceneObject) || type == typeof(Transform) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    private static Exception NotFitting(ObjectNode node, Type type) => new FormatException(
        $"'{node.Name}' has no {type.Name}{(node.Components.Count == 0 ? "; it has no components" : $"; it has {string.Join(", ", node.Components.Select(component => component.Class.Name))}")}");

    private void Try(XObject place, string what, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException exception)
        {
            file.Report(place, $"{what}: {exception.Message}");
        }
    }

    private SceneMember? Find(SceneClass type, string name, XObject place)
    {
        if (type.Find(name) is { } member) return member;
        if (name is "Object" or "Use" or "Set") file.Report(place, $"<{name}> must stand beside <{type.Name}>, not inside it");
        else if (type.HasUnmarked(name)) file.Report(place, $"files can't set '{name}' in {type.Name}; mark it [FromScene] there");
        else
        {
            var names = type.Members.Select(member => AsWritten(member.Name, name)).ToList();
            var hint = NearestName.Hint(name, names);
            file.Report(place, $"no field '{name}' in {type.Name}{(hint.Length > 0 ? hint : $"; it has {string.Join(", ", names)}")}");
        }
        return null;
    }

    /// <summary>Capitals at the beginning don't matter, so a hint follows the habit of the file.</summary>
    private static string AsWritten(string member, string like) => char.IsLower(like[0]) ? char.ToLowerInvariant(member[0]) + member[1..] : member;

    private NodeValue ReadMember(SceneMember member, string text, XObject place) =>
        member.IsEvent ? new EventReader(file, ReadValue).Read(member.Type, text, place) : ReadValue(member.Type, text, place);

    private NodeValue ReadValue(Type type, string text, XObject place)
    {
        if (ListValue.ItemTypeOf(type) is { } item) return new ListValue(type, item, [.. SplitList(item, text).Select(part => ReadValue(item, part, place))]);
        if (SceneValue.CanParse(type)) return new PlainValue(SceneValue.Parse(type, text));
        if (text is "" or SceneValue.None) return PlainValue.None;
        if (type.IsSubclassOf(typeof(Asset))) return ReadAsset(type, text, place);
        if (IsReference(type)) return ReadReference(type, text);
        throw new FormatException("it is a record, not a single value; write it as an element inside");
    }

    /// <summary>Items are separated by spaces, or by commas where they contain spaces themselves; numbers of vectors just follow each other.</summary>
    private static IEnumerable<string> SplitList(Type item, string text)
    {
        var size = item == typeof(System.Numerics.Vector2) ? 2 : item == typeof(System.Numerics.Vector3) ? 3 : item == typeof(System.Numerics.Vector4) || item == typeof(Rect) ? 4 : 1;
        if (size == 1) return text.Contains(',') ? text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : SceneValue.Split(text);
        var numbers = SceneValue.Split(text);
        return numbers.Length % size == 0 ? numbers.Chunk(size).Select(chunk => string.Join(' ', chunk)) : throw SceneValue.Wrong(text, $"{size} numbers for each item");
    }

    private NodeValue ReadElements(SceneMember member, List<XElement> elements)
    {
        if (ListValue.ItemTypeOf(member.Type) is { } item) return new ListValue(member.Type, item, [.. elements.Select(element => ReadElement(item, element))]);
        if (elements.Count > 1) throw new FormatException($"it holds one value, and {elements.Count} are written");
        return member.IsEvent ? ReadMember(member, elements[0].Value.Trim(), elements[0]) : ReadElement(member.Type, elements[0]);
    }

    /// <summary>A record has its fields as attributes; a plain value stands between the tags, where a long text has room.</summary>
    private NodeValue ReadElement(Type type, XElement element)
    {
        if (SceneValue.CanParse(type) || type.IsSubclassOf(typeof(Asset)) || IsReference(type)) return ReadValue(type, element.Value.Trim(), element);
        var record = Nullable.GetUnderlyingType(type) ?? type;
        return new RecordValue(record, ReadFields(SceneClass.Of(record), element));
    }

    private AssetValue ReadAsset(Type type, string text, XObject place)
    {
        if (text[0] == '#') throw new FormatException($"it takes a {type.Name} by its path, not an object of this file");
        var path = file.Locate(text);
        if (!file.Content.Has(path)) file.ReportMissing(place, $"there is no {type.Name} '{path}'{NearestName.Hint(path, file.Content.Paths)}");
        return new(type, path);
    }

    private NodeValue ReadReference(Type type, string text)
    {
        if (text[0] != '#') throw new FormatException($"'{text}' should be a {type.Name} of this file, such as #{(text.Contains('.') ? "Name" : text)}");
        return Refer(file.Find(text[1..]), type);
    }

    private static NodeValue Refer(ObjectNode node, Type type)
    {
        if (type == typeof(SceneObject) || type == typeof(Transform)) return new ObjectValue(node, type == typeof(Transform));
        if (node.Components.Find(component => type.IsAssignableFrom(component.Class.Type)) is { } found) return new ComponentValue(found);
        return node.IsUncertain ? PlainValue.None : throw NotFitting(node, type);
    }

    /// <summary>Fills what is not written with the objects of the same names below one.</summary>
    private void AddFrom(SceneClass type, string text, List<(SceneMember Member, NodeValue Value)> fields)
    {
        var source = ((ObjectValue)ReadReference(typeof(SceneObject), text)).Node;
        var found = false;
        foreach (var member in type.Members)
        {
            if (!IsReference(member.Type) || fields.Exists(field => field.Member == member)) continue;
            var below = source.Below().Where(node => node.Name.Equals(member.Name, StringComparison.OrdinalIgnoreCase)).ToList();
            if (below.Count == 0) continue;
            fields.Add((member, Refer(below[0], member.Type)));
            found = true;
        }
        if (!found && !source.IsUncertain) throw new FormatException($"no object below '{source.Name}' is named like a field of {type.Name}");
    }
}
