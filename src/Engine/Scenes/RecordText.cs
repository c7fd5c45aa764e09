namespace Tivane.Engine;

/// <summary>Sets a record's fields by text, for whoever tries out what only code sets otherwise. Values are written as in scenes.</summary>
public static class RecordText
{
    /// <param name="path">The field's name, or that of one further in, such as "Music.Title"; records on the way are made.</param>
    /// <exception cref="FormatException">Says what can be written instead.</exception>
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

    /// <summary>What can be set.</summary>
    public static string[] FieldsOf(Type type) => [.. SceneClass.Of(type).Members.Where(CanWrite).Select(static member => member.Name)];

    private static SceneMember Find(Type type, string name)
    {
        if (SceneClass.Of(type).Find(name) is { } member && CanWrite(member)) return member;
        var names = FieldsOf(type);
        throw new FormatException(names.Length == 0
            ? $"there is no field '{name}', nor any other that could be written"
            : $"there is no field '{name}'{NearestName.HintOr($"; it has {string.Join(", ", names)}", name, names)}");
    }

    /// <summary>What only code can give is left to it: callbacks, objects, assets.</summary>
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
