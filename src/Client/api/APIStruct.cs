using System.Text;
using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The envelope in which client and game server exchange records. For each record it contains the name of the class and the JSON text.
/// </summary>
public sealed class APIStruct
{
    /// <summary>The server's time in Unix seconds. Only replies contain it.</summary>
    public long CurrentTime;

    /// <summary>A new id for each envelope. The server recognises a repeated request by it. The client doesn't read it.</summary>
    public string Guid = System.Guid.NewGuid().ToString();
    public List<string> StructNames = [];
    public List<string> Structs = [];

    public void SetStruct(BaseStruct record)
    {
        StructNames.Add(record.GetType().Name);
        Structs.Add(FieldJson.WriteObject(record));
    }

    /// <summary>Deserialises one record. Returns null if the client doesn't have its class, or if the JSON is invalid.</summary>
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

    /// <summary>Deserialises the records one after the other, again for each enumeration.</summary>
    public IEnumerator<BaseStruct?> GetEnumerator()
    {
        for (var i = 0; i < StructNames.Count; i++) yield return GetStruct(i);
    }

    public string GetSerialize() => Serialize(FieldJson.Write(this));

    /// <summary>Returns the text unchanged, because requests are neither compressed nor encrypted.</summary>
    public static string Serialize(string text) => text;

    public static string Deserialize(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    /// <exception cref="JsonException">The text isn't a valid envelope.</exception>
    public static APIStruct? GetDeserializeAPIStruct(string text) => FieldJson.Read<APIStruct>(text);

    /// <exception cref="JsonException">The bytes aren't a valid envelope.</exception>
    public static APIStruct? GetDeserializeAPIStruct(byte[] bytes) => FieldJson.Read<APIStruct>(bytes);
}
