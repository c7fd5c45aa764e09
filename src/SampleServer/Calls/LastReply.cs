namespace Tivane.SampleServer;

/// <summary>The reply to the last call that the client repeats until a reply arrives. See <see cref="RepeatedByClientAttribute"/>.</summary>
internal sealed class LastReply
{
    /// <summary>The id of the request's envelope. A repeated request has the same one.</summary>
    public string Request = "";
    public APIStruct Reply = new();
}
