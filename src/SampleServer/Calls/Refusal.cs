namespace Tivane.SampleServer;

/// <summary>
/// Ends a request without saving anything. The client shows an error pop-up, or does what the error code demands. What players may run into in normal
/// play must not be reported like this, but as a <see cref="StatusCode"/> in the ordinary reply.
/// </summary>
internal sealed class Refusal(string code, string message) : Exception(message)
{
    public const string Unknown = "404";
    public const string Failure = "500";

    /// <summary>Error code that makes the client send the player to the store, to install a newer version of the game.</summary>
    public const string Update = "1001";

    /// <summary>Error code that makes the client restart and log in again.</summary>
    public const string Reload = "1004";

    public string Code => code;

    public static Refusal ForNewerState =>
        new(Update, "A newer version of the game has kept what players own. It is left as it is: update the game to play on.");

    public static Refusal ForLostProgress => new(ErrorCode.ProgressLost, "Your progress was damaged and is put aside. You begin anew.");
}
