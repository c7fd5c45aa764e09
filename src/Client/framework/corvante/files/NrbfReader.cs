using System.Formats.Nrbf;
using System.Reflection;

namespace QIR.CORVANTE;

/// <summary>
/// Deserialises an [MS-NRBF] stream (the binary serialisation format of .NET) that may come from an untrusted source: creates objects of the expected
/// record classes only, and no arrays longer than the stream.
/// </summary>
internal sealed class NrbfReader
{
    private readonly int streamLength;
    private readonly bool ignoresOtherMembers;

    /// <summary>
    /// The objects already created. One that is referenced several times is created only once, because copies could make a small stream fill the
    /// memory.
    /// </summary>
    private readonly Dictionary<SerializationRecord, object> made = new(ReferenceEqualityComparer.Instance);

    private NrbfReader(int streamLength, bool ignoresOtherMembers) => (this.streamLength, this.ignoresOtherMembers) = (streamLength, ignoresOtherMembers);

    /// <exception cref="Exception">The stream is damaged, or its root object has another class.</exception>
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
        // For an array of arrays, GetArray returns the serialised records of the inner arrays.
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
