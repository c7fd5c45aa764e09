using System.Collections.Frozen;

namespace Tivane.Engine;

/// <summary>What came of an exchange; it is put together beside the main thread.</summary>
/// <param name="Code">The HTTP status; 0 when there was no answer.</param>
/// <param name="Headers">Their names match in any case.</param>
/// <param name="Bytes">The body, unless it went into a file.</param>
/// <param name="Decoded">What the request's own decoder made of the body.</param>
/// <param name="FinalUrl">The address that has answered in the end.</param>
/// <param name="Error">Why there was no whole answer; else empty.</param>
internal sealed record WebReply(int Code, IReadOnlyDictionary<string, string> Headers, byte[] Bytes, object? Decoded, string FinalUrl, string Error)
{
    public static readonly IReadOnlyDictionary<string, string> NoHeaders = FrozenDictionary<string, string>.Empty;

    public static WebReply Failed(string error) => new(0, NoHeaders, [], null, "", error);
}
