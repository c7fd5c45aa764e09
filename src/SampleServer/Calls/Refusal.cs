namespace Tivane.SampleServer;

/// <summary>
/// Ends a request without any effect; the client shows its error pop-up, or what belongs to the code. What a player may well run into is no
/// refusal but a <see cref="StatusCode"/> in the ordinary reply.
/// </summary>
internal sealed class Refusal(string code, string message) : Exception(message)
{
    public const string Unknown = "404";
    public const string Failure = "500";

    /// <summary>The client leads to the store, which has a newer one.</summary>
    public const string Update = "1001";

    /// <summary>The client starts anew, and so logs in again.</summary>
    public const string Reload = "1004";

    public string Code => code;

    public static Refusal ForNewerState =>
        new(Update, "A newer version of the game has kept what players own. It is left as it is: update the game to play on.");

    public static Refusal ForLostProgress => new(ErrorCode.ProgressLost, "Your progress was damaged and is put aside. You begin anew.");
}
