namespace Tivane.SampleServer;

/// <summary>
/// Ends a request without saving anything. The client shows an error pop-up that restarts the game, or does what the error code demands. The pop-up
/// has a text of its own for the codes in <see cref="ErrorCode"/>. What players may run into in normal play must not be reported like this, but as a
/// <see cref="StatusCode"/> in the ordinary reply.
/// </summary>
internal sealed class Refusal(string code, string message) : Exception(message)
{
    /// <summary>Error code for requests that the client doesn't send in normal play, for example with an unknown id.</summary>
    public const string Unknown = "404";

    /// <summary>Error code for exceptions in the server and all other failures. The client treats it like <see cref="Unknown"/>.</summary>
    public const string Failure = "500";

    /// <summary>Error code that makes the client send the player to the store, to install a newer version of the game.</summary>
    public const string Update = "1001";

    /// <summary>Error code that makes the client restart and log in again.</summary>
    public const string Reload = "1004";

    public string Code => code;

    public static Refusal ForNewerState =>
        new(Update, "A newer version of the game has saved this progress. Update the game to play on.");

    public static Refusal ForOldGame => new(Update, "This server has no content for your version of the game. Update the game to play on.");

    public static Refusal ForLostProgress => new(ErrorCode.ProgressLost, "Your progress was damaged and is put aside. You begin anew.");
}
