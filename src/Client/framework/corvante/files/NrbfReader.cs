using System.Formats.Nrbf;
using System.Reflection;

namespace QIR.CORVANTE;

/// <summary>
/// Fills a record from an [MS-NRBF] stream that may come from anywhere: it makes objects of the record's own classes only, and none that is
/// larger than the stream can stand for.
/// </summary>
internal sealed class NrbfReader
{
    private readonly int streamLength;
    private readonly bool ignoresOtherMembers;

    /// <summary>What several refer to is made once, as it was; otherwise a small stream could fill the memory.</summary>
    private readonly Dictionary<SerializationRecord, object> made = new(ReferenceEqualityComparer.Instance);

    private NrbfReader(int streamLength, bool ignoresOtherMembers) => (this.streamLength, this.ignoresOtherMembers) = (streamLength, ignoresOtherMembers);

    /// <exception cref="Exception">The stream is damaged, or its root is of another class.</exception>
    public static T Read<T>(byte[] bytes, bool ignoresOtherMembers) where T : class, new() =>
        (T)new NrbfReader(bytes.Length, ignoresOtherMembers).Make(NrbfDecoder.Decode(new MemoryStream(bytes)), typeof(T));

    private object Make(SerializationRecord record, Type type)
    {
        if (made.TryGetValue(record, out var known)) return type.IsInstanceOfType(known) ? known : throw Unexpected(record, type);
        return made[record] = record switch
        {
            ClassRecord fields when fields.TypeNameMatches(type) => MakeRecord(fields, type),
            ArrayRecord array when type.IsArray && array.Rank == 1 => MakeArray(array, type),
            _ => throw Unexpected(record, type),
        };
    }

    private object MakeRecord(ClassRecord record, Type type)
    {
        var members = NrbfWriter.MembersOf(type);
        if (!ignoresOtherMembers && record.MemberNames.Except(members.Select(static member => member.Name)).FirstOrDefault() is { } other)
            throw new InvalidDataException($"{type.Name} has no member '{other}'.");
        var value = Activator.CreateInstance(type)!;
        foreach (var member in members)
            if (record.HasMember(member.Name) && record.GetRawValue(member.Name) is { } raw) member.SetValue(value, Convert(raw, member));
        return value;
    }

    private object Convert(object raw, FieldInfo member) => raw switch
    {
        SerializationRecord record => Make(record, member.FieldType),
        _ when member.FieldType.IsInstanceOfType(raw) => raw,
        _ => throw new InvalidDataException($"'{member.Name}' is no {member.FieldType.Name}."),
    };

    private Array MakeArray(ArrayRecord record, Type type)
    {
        if (record.Lengths[0] > streamLength) throw new InvalidDataException("An array is longer than the whole stream.");
        if (type == typeof(string[])) return record is SZArrayRecord<string> texts ? texts.GetArray(allowNulls: false) : throw Unexpected(record, type);
        // An array of arrays gives the records of the inner ones.
        var records = record is SZArrayRecord<SerializationRecord> single ? single.GetArray() : record.GetArray(type);
        var element = type.GetElementType()!;
        var array = Array.CreateInstance(element, records.Length);
        for (var i = 0; i < records.Length; i++)
            if (records.GetValue(i) is SerializationRecord item) array.SetValue(Make(item, element), i);
        return array;
    }

    private static InvalidDataException Unexpected(SerializationRecord record, Type type) =>
        new($"There is a {record.TypeName.FullName} in place of a {type.FullName}.");
}
