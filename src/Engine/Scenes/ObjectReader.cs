using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>
/// Reads the XML of scenes and templates into a tree of <see cref="ObjectNode"/>s. Continues after an error, so that all errors of a file are
/// reported together.
/// </summary>
internal sealed class ObjectReader(ISceneContent content)
{
    private static readonly string[] ObjectAttributes = ["name", "active", "layer", .. Placement.Attributes];

    /// <summary>Limit for the nesting of objects. Real screens stay far below it; it protects the recursive reader from a stack overflow.</summary>
    private const int MostDepth = 200;

    private readonly List<SceneError> errors = [];
    private readonly List<SceneError> missingAssets = [];

    /// <summary>The place where each component is first written, for error messages about its fields.</summary>
    private readonly Dictionary<ComponentNode, (FileScope File, XElement Element)> written = [];

    private int depth;

    public IReadOnlyList<SceneError> Errors => errors;

    public IReadOnlyList<SceneError> MissingAssets => missingAssets;

    public List<ObjectNode> ReadScene(string path, XElement scene)
    {
        var file = new FileScope(path, content, errors, missingAssets, null);
        var roots = new List<ObjectNode>();
        if (scene.Name.LocalName != "Scene")
            file.Report(scene, $"a scene begins with <Scene>, not <{scene.Name.LocalName}>; a template has the ending .prefab");
        foreach (var element in scene.Elements())
            if (ReadObject(element, file) is { } root) roots.Add(root);
            else file.Report(element, $"<{element.Name.LocalName}> must stand inside an <Object> or <Use>");
        ReadFields(file);
        return roots;
    }

    public ObjectNode ReadTemplate(string path, XElement root) => ReadTemplate(root, new FileScope(path, content, errors, missingAssets, null));

    /// <summary>Reads a settings file (<see cref="DataAsset"/>). Returns null if the class named by its root element is not found.</summary>
    public RecordValue? ReadSettings(string path, XElement root)
    {
        var file = new FileScope(path, content, errors, missingAssets, null);
        return FindClass(root, file, typeof(DataAsset)) is { } type ? new(type.Type, new FieldReader(file).ReadFields(type, root)) : null;
    }

    private ObjectNode ReadTemplate(XElement root, FileScope file)
    {
        var node = ReadObject(root, file)
            ?? Missing(file, root, $"a template is one <Object> or <Use> with all else inside, not <{root.Name.LocalName}>");
        ReadFields(file);
        return node;
    }

    /// <summary>Returns null if the element is neither an &lt;Object&gt; nor a &lt;Use&gt;.</summary>
    private ObjectNode? ReadObject(XElement element, FileScope file)
    {
        var node = element.Name.LocalName switch
        {
            "Object" => new ObjectNode("Object"),
            "Use" => ReadUse(element, file),
            _ => null,
        };
        if (node is null) return null;
        if (depth == MostDepth) return Missing(file, element, $"objects lie more than {MostDepth} deep in each other here");
        depth++;
        ReadContent(node, element, file);
        depth--;
        file.Register(node, element);
        return node;
    }

    private ObjectNode ReadUse(XElement element, FileScope file)
    {
        if (element.Attribute("template") is not { } template)
            return Missing(file, element, "<Use> needs a template, such as template=\"Tivane/Common/Prefab/Button.prefab\"");
        var path = file.Locate(template.Value);
        if (!path.EndsWith(".prefab")) return Missing(file, template, $"'{template.Value}' is no template; the file of one ends with .prefab");
        if (file.FindCycle(path) is { } circle) return Missing(file, template, $"a template can't contain itself: {circle}");
        if (content.FindTemplate(path) is { } root) return ReadTemplate(root, file.Use(path));
        // The template's file is not valid XML, which the content builder has reported already.
        if (content.Has(path)) return new("Unknown") { IsMissing = true };
        return Missing(file, template, $"there is no template '{path}'{file.HintForPath(path)}");
    }

    /// <summary>Reports an error, and returns a placeholder so that the rest of the file can still be read.</summary>
    private static ObjectNode Missing(FileScope file, XObject place, string message)
    {
        file.Report(place, message);
        return new("Unknown") { IsMissing = true };
    }

    /// <summary>
    /// Reads the attributes, components and child objects inside an &lt;Object&gt;, a &lt;Use&gt; (an instance of a template) or a &lt;Set&gt; (a
    /// change to an object of the instance).
    /// </summary>
    private void ReadContent(ObjectNode node, XElement element, FileScope file)
    {
        ReadAttributes(node, element, file);
        foreach (var text in element.Nodes().OfType<XText>())
            file.Report(text, $"'{text.Value.Trim()}' stands in no component; a text is shown by <Label text=\"…\" />");
        var numbers = new Dictionary<SceneClass, int>();
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "Set") ReadSet(node, child, file);
            else if (ReadObject(child, file) is { } below) node.Add(below);
            else if (FindClass(child, file, typeof(Component)) is { } type)
            {
                // If an object has two elements of one class, the second element describes the second component of that class.
                var number = numbers[type] = numbers.GetValueOrDefault(type, -1) + 1;
                file.Unread.Add((node, node.ComponentOf(type, number), child));
            }
            else node.LacksComponent = true;
        }
    }

    private void ReadSet(ObjectNode instance, XElement element, FileScope file)
    {
        if (element.Attribute("on") is not { } on)
        {
            file.Report(element, "<Set> needs the name of an object of the template, such as on=\"Label\"");
            return;
        }
        try
        {
            ReadContent(FileScope.FindBelow(instance, on.Value), element, file);
        }
        catch (FormatException exception)
        {
            file.Report(on, exception.Message);
        }
    }

    private static void ReadAttributes(ObjectNode node, XElement element, FileScope file)
    {
        foreach (var attribute in element.Attributes())
        {
            var (name, text) = (attribute.Name.LocalName, attribute.Value);
            try
            {
                if (Placement.Attributes.Contains(name)) node.Placement.Read(name, text);
                else if (name == "name")
                    node.Name = text.Length > 0 && !text.Contains('/') ? text : throw SceneValue.Wrong(text, "a name without /, which leads from name to name");
                else if (name == "active") node.IsActive = SceneValue.Parse<bool>(text);
                else if (name == "layer") node.Layer = text;
                else if ((element.Name.LocalName, name) is not (("Use", "template") or ("Set", "on")))
                    file.Report(attribute, UnknownAttribute(element, name));
            }
            catch (FormatException exception)
            {
                file.Report(attribute, $"{name}: {exception.Message}");
            }
        }
        if (node.Placement.Contradiction(element.Attribute("size") is not null, element.Attribute("inset") is not null) is { } contradiction)
            file.Report(element, contradiction);
    }

    private static string UnknownAttribute(XElement element, string name) =>
        $"<{element.Name.LocalName}> has no attribute '{name}'"
        + NearestName.HintOr($"; it takes {string.Join(", ", ObjectAttributes)}; all else stands in a component inside", name, ObjectAttributes);

    private static SceneClass? FindClass(XElement element, FileScope file, Type kind)
    {
        var name = element.Name.LocalName;
        var types = SceneTypes.Find(name, kind);
        if (types is [var type]) return SceneClass.Of(type);
        file.Report(element, types.Count > 1
            ? $"there are {types.Count} classes '{name}'; write {string.Join(" or ", types.Select(same => $"<{same.FullName}>"))}"
            : SceneTypes.HasOther(name) ? $"the class '{name}' must derive from {kind.Name}, and not be abstract"
            : $"there is no {kind.Name} '{name}'{NearestName.Hint(name, kind == typeof(Component) ? ["Object", "Use", "Set", .. SceneTypes.NamesOf(kind)] : SceneTypes.NamesOf(kind))}");
        return null;
    }

    /// <summary>
    /// Finds reference fields that can't be null but are set by no file. A component that a template leaves entirely empty is skipped, as the files
    /// that use the template may fill it. Finds nothing if other errors were reported, because they may be the cause.
    /// </summary>
    public IEnumerable<SceneError> FindUnfilled(bool isTemplate) =>
        from place in written
        let component = place.Key
        where errors.Count == 0 && (component.Fields.Count > 0 || !isTemplate)
        from member in component.Class.Members
        where member.IsNeeded && !component.Fields.Any(field => field.Member == member)
        let name = char.ToLowerInvariant(member.Name[0]) + member.Name[1..]
        select new SceneError(place.Value.File.Path, SceneText.LineOf(place.Value.Element),
            $"{component.Class.Name} has no {member.Type.Name} as its '{name}'; write {name}=\"{(member.Type == typeof(Template) ? "Name.prefab" : "#Name")}\", or let it be null in the class");

    private void ReadFields(FileScope file)
    {
        var reader = new FieldReader(file);
        foreach (var (node, component, element) in file.Unread)
        {
            reader.Read(component, element);
            written.TryAdd(component, (file, element));
            if (component.Class.Type == typeof(Animator)) AnimatorCheck.Report(node, element, file);
        }
    }
}
