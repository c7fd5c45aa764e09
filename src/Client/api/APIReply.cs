using System.Text.Json;

namespace Tivane;

/// <summary>
/// A reply's envelope with its records. A long list takes a while to read, so that is done before the main thread gets to see it.
/// </summary>
internal sealed class APIReply
{
    public long CurrentTime { get; private init; }

    /// <summary>Those that could be read, in their order.</summary>
    public IReadOnlyList<BaseStruct> Records { get; private init; } = [];

    /// <summary>Why the body is no envelope; else empty.</summary>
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
