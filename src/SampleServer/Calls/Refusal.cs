namespace Tivane.SampleServer;

/// <summary>
/// Ends a request without any effect; the client shows its error pop-up, or what belongs to the code. What a player may well run into is no
/// refusal but a <see cref="StatusCode"/> in the ordinary reply.
/// </summary>
internal sealed class Refusal(string code, string message) : Exception(message)
{
    public const string Unknown = "404";
    public const string Failure = "500";

    /// <summary>The client starts anew, and so logs in again.</summary>
    public const string Reload = "1004";

    public string Code => code;

    public static Refusal ForLostProgress => new(ErrorCode.ProgressLost, "Your progress was damaged and is put aside. You begin anew.");
}
