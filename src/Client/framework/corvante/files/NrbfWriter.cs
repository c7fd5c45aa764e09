using System.Reflection;

namespace QIR.CORVANTE;

/// <summary>
/// Serialises a record and everything that it refers to as an [MS-NRBF] stream, the binary serialisation format of .NET. Writes the record first,
/// then the objects it refers to, then those that they refer to, as a standard writer does. Supports only strings, 64-bit integers and records, and
/// arrays of strings, of string arrays and of records.
/// </summary>
internal sealed class NrbfWriter
{
    /// <summary>The id of the stream's library record, which contains the name of the assembly. Class records refer to it.</summary>
    private const int LibraryId = 2;

    private readonly BinaryWriter writer;

    // The ids of the objects, texts and classes that have been written or queued. A class has the id of its first object.
    private readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<string, int> texts = [];
    private readonly Dictionary<Type, int> classes = [];
    private readonly Queue<object> waiting = [];
    private int lastId = LibraryId;

    private NrbfWriter(BinaryWriter writer) => this.writer = writer;

    /// <summary>The record types of the format.</summary>
    private enum Record : byte
    {
        Header = 0,
        ClassWithId = 1,
        ClassWithMembersAndTypes = 5,
        Text = 6,
        Array = 7,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
        NullsByte = 13,
        Nulls = 14,
        TextArray = 17,
    }

    /// <summary>The types of members and array elements, as the format numbers them.</summary>
    private enum Kind : byte
    {
        Primitive = 0,
        Text = 1,
        SystemClass = 3,
        Class = 4,
        TextArray = 6,
    }

    public static byte[] Write(object root)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        new NrbfWriter(writer).WriteAll(root);
        return stream.ToArray();
    }

    /// <summary>Returns the public fields of a record class in the order of their declaration, which is also their order in the stream.</summary>
    internal static FieldInfo[] MembersOf(Type type) =>
        [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).OrderBy(static field => field.MetadataToken)];

    private void WriteAll(object root)
    {
        const int rootId = 1, headerId = -1, majorVersion = 1, minorVersion = 0;
        Begin(Record.Header, rootId);
        writer.Write(headerId);
        writer.Write(majorVersion);
        writer.Write(minorVersion);
        Begin(Record.Library, LibraryId);
        writer.Write(root.GetType().Assembly.GetName().Name!);
        ids[root] = rootId;
        WriteObject(root, rootId);
        while (waiting.TryDequeue(out var next)) WriteObject(next, ids[next]);
        writer.Write((byte)Record.End);
    }

    private void WriteObject(object value, int id)
    {
        switch (value)
        {
            case string[] array:
                Begin(Record.TextArray, id);
                writer.Write(array.Length);
                WriteElements(array);
                break;
            case object[] array:
                const byte single = 0, jagged = 1;
                const int rank = 1;
                Begin(Record.Array, id);
                writer.Write(array is string[][] ? jagged : single);
                writer.Write(rank);
                writer.Write(array.Length);
                var element = array.GetType().GetElementType()!;
                writer.Write((byte)KindOf(element));
                WriteTypeName(element);
                WriteElements(array);
                break;
            default:
                WriteRecord(value, id);
                break;
        }
    }

    private void WriteRecord(object value, int id)
    {
        var type = value.GetType();
        var members = MembersOf(type);
        // The names and types of a class's members are written only with its first object. Later objects refer to that one.
        if (classes.TryGetValue(type, out var first))
        {
            Begin(Record.ClassWithId, id);
            writer.Write(first);
        }
        else
        {
            classes[type] = id;
            Begin(Record.ClassWithMembersAndTypes, id);
            writer.Write(type.FullName!);
            writer.Write(members.Length);
            foreach (var member in members) writer.Write(member.Name);
            foreach (var member in members) writer.Write((byte)KindOf(member.FieldType));
            foreach (var member in members) WriteTypeName(member.FieldType);
            writer.Write(LibraryId);
        }
        foreach (var member in members)
            if (member.GetValue(value) is long number) writer.Write(number);
            else WriteValue(member.GetValue(value));
    }

    private void WriteElements(object?[] elements)
    {
        var nulls = 0;
        foreach (var element in elements)
        {
            if (element is null)
            {
                nulls++;
                continue;
            }
            WriteNulls(nulls);
            nulls = 0;
            WriteValue(element);
        }
        WriteNulls(nulls);
    }

    private void WriteNulls(int count)
    {
        if (count == 0) return;
        if (count == 1) writer.Write((byte)Record.Null);
        else if (count <= byte.MaxValue)
        {
            writer.Write((byte)Record.NullsByte);
            writer.Write((byte)count);
        }
        else Begin(Record.Nulls, count);
    }

    /// <summary>Writes a new string in place. For any other object it writes a reference; the object itself follows later in the stream.</summary>
    private void WriteValue(object? value)
    {
        if (value is null) writer.Write((byte)Record.Null);
        else if (value is string text && !texts.ContainsKey(text))
        {
            Begin(Record.Text, texts[text] = ++lastId);
            writer.Write(text);
        }
        else Begin(Record.Reference, value is string known ? texts[known] : IdOf(value));
    }

    private int IdOf(object value)
    {
        if (ids.TryGetValue(value, out var id)) return id;
        waiting.Enqueue(value);
        return ids[value] = ++lastId;
    }

    private void Begin(Record record, int number)
    {
        writer.Write((byte)record);
        writer.Write(number);
    }

    private void WriteTypeName(Type type)
    {
        const byte int64 = 9;
        switch (KindOf(type))
        {
            case Kind.Primitive:
                writer.Write(int64);
                break;
            case Kind.SystemClass:
                writer.Write(type.FullName!);
                break;
            case Kind.Class:
                writer.Write(type.FullName!);
                writer.Write(LibraryId);
                break;
        }
    }

    private static Kind KindOf(Type type) =>
        type == typeof(string) ? Kind.Text
        : type == typeof(long) ? Kind.Primitive
        : type == typeof(string[]) ? Kind.TextArray
        : type == typeof(string[][]) ? Kind.SystemClass
        : type.IsValueType ? throw new NotSupportedException($"An index can't hold a {type.Name} yet.")
        : Kind.Class;
}
