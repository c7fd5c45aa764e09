namespace Tivane.SampleServer;

/// <summary>Thrown if a document in the database can't be read: both of its copies are damaged, or its text can't be parsed.</summary>
internal sealed class DamagedException(string key, string reason) : Exception($"The document '{key}' is damaged: {reason}")
{
    /// <summary>Id of the user whose state contains the document. Null if it belongs to no player's state.</summary>
    public string? Owner => key.Split('/') is ["player", var userId, ..] ? userId : null;

    /// <summary>The key of everything that becomes useless if this document is lost: a player's whole state, or the document alone.</summary>
    public string KeyToSetAside => Owner is { } userId ? $"player/{userId}" : key;

    /// <summary>
    /// Whether the document connects a device with its player. Without it the request can't be repeated, because the player is unknown: the client
    /// gets a message, and its player begins anew.
    /// </summary>
    public bool IsOfLogin => key.StartsWith("account/", StringComparison.Ordinal);
}
