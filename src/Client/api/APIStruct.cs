using System.Text;
using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The envelope in which records travel: for each one the name of its class and its JSON.</summary>
public sealed class APIStruct
{
    /// <summary>The server's time in a reply.</summary>
    public long CurrentTime;
    public string Guid = System.Guid.NewGuid().ToString();
    public List<string> StructNames = [];
    public List<string> Structs = [];

    public void SetStruct(BaseStruct record)
    {
        StructNames.Add(record.GetType().Name);
        Structs.Add(FieldJson.WriteObject(record));
    }

    /// <summary>Nothing for a class that the client doesn't know, and for what doesn't read as a record.</summary>
    public BaseStruct? GetStruct(int index)
    {
        if (index >= Structs.Count || StructTypes.Find(StructNames[index]) is not { } type) return null;
        try
        {
            return (BaseStruct?)FieldJson.Read(Structs[index], type);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Reads every record anew.</summary>
    public IEnumerator<BaseStruct?> GetEnumerator()
    {
        for (var i = 0; i < StructNames.Count; i++) yield return GetStruct(i);
    }

    public string GetSerialize() => Serialize(FieldJson.Write(this));

    /// <summary>What is sent is the text itself, neither compressed nor encrypted.</summary>
    public static string Serialize(string text) => text;

    public static string Deserialize(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    /// <exception cref="JsonException">The text is no envelope.</exception>
    public static APIStruct? GetDeserializeAPIStruct(string text) => FieldJson.Read<APIStruct>(text);

    /// <exception cref="JsonException">The bytes are no envelope.</exception>
    public static APIStruct? GetDeserializeAPIStruct(byte[] bytes) => FieldJson.Read<APIStruct>(bytes);
}
