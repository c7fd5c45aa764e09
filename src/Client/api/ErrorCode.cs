namespace Tivane;

/// <summary>Codes of the server's error records that both sides have to know.</summary>
public static class ErrorCode
{
    /// <summary>The player's state was damaged and is put aside: he begins anew.</summary>
    public const string ProgressLost = "410";

    /// <summary>What the player saw of the server is out of date: what he asks for has ended, or what he would pay with is gone.</summary>
    public const string Outdated = "409";

    /// <summary>The server has no room to keep anything.</summary>
    public const string StorageFull = "507";
}
