namespace Tivane;

/// <summary>Error codes in the game server's replies that client and server both handle specially.</summary>
public static class ErrorCode
{
    /// <summary>The player's saved progress is damaged. The server has put it aside, and the player starts from the beginning.</summary>
    public const string ProgressLost = "410";

    /// <summary>The request is based on outdated data: for example, an offer has ended, or the player no longer has enough to pay for it.</summary>
    public const string Outdated = "409";

    /// <summary>The server can't save anything, because its disk is full.</summary>
    public const string StorageFull = "507";
}
