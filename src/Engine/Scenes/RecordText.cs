namespace Tivane.Engine;

/// <summary>
/// Sets the fields of a record from text written as in scene files. Lets developers try out values on the command line that normally only code sets.
/// </summary>
public static class RecordText
{
    /// <param name="path">
    /// Name of the field, or a path to a nested field, such as "Music.Title". Records on the path that are null are created.
    /// </param>
    /// <exception cref="FormatException">The path or the text is wrong. The message tells the developer what to write instead.</exception>
    public static void Set(object record, string path, string text)
    {
        var names = path.Split('.');
        for (var i = 0; i < names.Length; i++)
        {
            var member = Find(record.GetType(), names[i]);
            if (i == names.Length - 1)
            {
                member.Set(record, Read(member, path, text));
                return;
            }
            if (SceneValueType.Of(member.Type).Kind != ValueKind.Record)
                throw new FormatException($"{member.Name} has no fields of its own; write {string.Join('.', names[..(i + 1)])}=…");
            if (member.Get(record) is not { } inner) member.Set(record, inner = Activator.CreateInstance(member.Type)!);
            record = inner;
        }
    }

    /// <summary>Names of the fields that <see cref="Set"/> can write.</summary>
    public static string[] FieldsOf(Type type) => [.. SceneClass.Of(type).Members.Where(CanWrite).Select(static member => member.Name)];

    private static SceneMember Find(Type type, string name)
    {
        if (SceneClass.Of(type).Find(name) is { } member && CanWrite(member)) return member;
        var names = FieldsOf(type);
        throw new FormatException(names.Length == 0
            ? $"there is no field '{name}', nor any other that could be written"
            : $"there is no field '{name}'{NearestName.HintOr($"; it has {string.Join(", ", names)}", name, names)}");
    }

    /// <summary>Whether the field's type can be written as text. Callbacks, scene objects and assets can't.</summary>
    private static bool CanWrite(SceneMember member) => SceneValueType.Of(member.Type) is var type && type.Kind switch
    {
        ValueKind.Plain => true,
        ValueKind.List => SceneValue.CanParse(type.Item!),
        ValueKind.Record => !member.Type.IsAssignableTo(typeof(Delegate)) && member.Type.GetConstructor([]) is not null,
        _ => false,
    };

    private static object? Read(SceneMember member, string path, string text)
    {
        var type = SceneValueType.Of(member.Type);
        if (type.Kind == ValueKind.Record)
            throw new FormatException($"{path} is a {member.Type.Name}; write one of its fields, such as {path}.{FieldsOf(member.Type).FirstOrDefault()}=…");
        try
        {
            return type.Kind == ValueKind.Plain
                ? SceneValue.Parse(member.Type, text)
                : new ListValue(member.Type, type.Item!,
                    [.. FieldReader.SplitList(type.Item!, text).Select(part => new PlainValue(SceneValue.Parse(type.Item!, part)))]).Make(default);
        }
        catch (FormatException exception)
        {
            throw new FormatException($"{path}: {exception.Message}");
        }
    }
}
