namespace Tivane.Engine;

/// <summary>
/// Lists the component and settings classes that scene files can use, with their fields and the kind of value each field takes. The text is for
/// developers.
/// </summary>
public static class ClassList
{
    /// <param name="part">Only classes with this text in their name are listed.</param>
    public static IEnumerable<string> Lines(string part)
    {
        foreach (var kind in new[] { typeof(Component), typeof(DataAsset) })
            foreach (var name in SceneTypes.NamesOf(kind).Where(name => name.Contains(part, StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal))
                foreach (var line in Lines(SceneTypes.Find(name, kind)[0])) yield return line;
    }

    public static IEnumerable<string> Lines(Type type) =>
    [
        type.Name,
        .. SceneClass.Of(type).Members.OrderBy(member => member.Name, StringComparer.OrdinalIgnoreCase)
            .Select(member => $"  {char.ToLowerInvariant(member.Name[0]) + member.Name[1..],-24}{Describe(member.Type)}"),
    ];

    /// <summary>Returns the error message for the case that no class name contains this text.</summary>
    public static string Missing(string part) =>
        $"No component's name contains '{part}'{NearestName.Hint(part, [.. SceneTypes.NamesOf(typeof(Component)), .. SceneTypes.NamesOf(typeof(DataAsset))])}";

    private static string Describe(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return $"{Describe(inner)}, or none";
        if (typeof(ISceneEvent).IsAssignableFrom(type)) return "event: #Object.Method";
        if (type.IsEnum) return string.Join(" | ", Enum.GetNames(type));
        var known = SceneValueType.Of(type);
        return known.Kind switch
        {
            ValueKind.List => $"list of {Describe(known.Item!)}",
            ValueKind.Reference => $"#Object ({type.Name})",
            ValueKind.Asset => $"path ({type.Name})",
            ValueKind.Record => $"element with {string.Join(", ", SceneClass.Of(type).Members.Select(member => member.Name))}",
            _ => type.Name switch
            {
                "Single" or "Double" => "number",
                "Int32" or "Int64" => "whole number",
                "Boolean" => "true | false",
                "String" => "text",
                "Color" => "colour",
                "Vector2" => "2 numbers",
                "Vector3" => "3 numbers",
                "Vector4" or "Rect" => "4 numbers",
                var name => name,
            },
        };
    }
}
