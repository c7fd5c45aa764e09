namespace Tivane.SampleServer;

/// <summary>A document can't be read.</summary>
internal sealed class DamagedException(string key, Exception reason) : Exception($"The document '{key}' is damaged: {reason.Message}", reason)
{
    /// <summary>Whose state it belongs to; nobody's where it is something else.</summary>
    public string? Owner => key.Split('/') is ["player", var userId, ..] ? userId : null;

    /// <summary>What its owner's documents begin with: a player's state is of one piece, and half of it would be none.</summary>
    public string Whole => Owner is { } userId ? $"player/{userId}/" : key;

    /// <summary>Whoever comes with this login is nobody any more. All else comes back by itself, or its owner hears of it.</summary>
    public bool IsOfLogin => key.StartsWith("account/", StringComparison.Ordinal);

    /// <summary>Whether it is a part of a player's state.</summary>
    public static bool IsPlayers(string key) => key.StartsWith("player/", StringComparison.Ordinal);
}
