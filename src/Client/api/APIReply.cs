using System.Text.Json;

namespace Tivane;

/// <summary>
/// A deserialised reply of the game server. It is created on a background thread, because reading a long list takes longer than a frame.
/// </summary>
internal sealed class APIReply
{
    public long CurrentTime { get; private init; }

    /// <summary>The records of the reply in their order, without those that couldn't be read.</summary>
    public IReadOnlyList<BaseStruct> Records { get; private init; } = [];

    /// <summary>Why the reply couldn't be read; empty if it could.</summary>
    public string Failure { get; private init; } = "";

    public static APIReply Read(byte[] body)
    {
        try
        {
            if (APIStruct.GetDeserializeAPIStruct(body) is not { } envelope) return new() { Failure = "receive is null" };
            var records = new List<BaseStruct>();
            foreach (var record in envelope)
                if (record is not null) records.Add(record);
            return new() { CurrentTime = envelope.CurrentTime, Records = records };
        }
        catch (JsonException exception)
        {
            return new() { Failure = exception.Message };
        }
    }
}
