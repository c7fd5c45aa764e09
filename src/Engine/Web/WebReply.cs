using System.Collections.Frozen;

namespace Tivane.Engine;

/// <summary>Result of a <see cref="WebRequest"/>.</summary>
/// <param name="Code">The HTTP status; 0 if there was no reply.</param>
/// <param name="Headers">Names are not case-sensitive.</param>
/// <param name="Bytes">The body. Empty if it was saved to a file.</param>
/// <param name="Decoded">Result of <see cref="WebRequest.Decode"/> for the body.</param>
/// <param name="FinalUrl">The address that sent the reply, after any redirects.</param>
/// <param name="Error">Why there was no complete reply. Empty if there was one.</param>
/// <param name="ErrorKind">The kind of this error.</param>
internal sealed record WebReply(int Code, IReadOnlyDictionary<string, string> Headers, byte[] Bytes, object? Decoded, string FinalUrl, string Error = "",
    ErrorKind ErrorKind = ErrorKind.Other)
{
    public static readonly IReadOnlyDictionary<string, string> NoHeaders = FrozenDictionary<string, string>.Empty;

    public static WebReply Failed(string error, ErrorKind kind) => new(0, NoHeaders, [], null, "", error, kind);
}
