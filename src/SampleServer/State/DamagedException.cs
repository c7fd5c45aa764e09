namespace Tivane.SampleServer;

/// <summary>Thrown if a document in the database can't be read: both of its copies are damaged, or its text can't be parsed.</summary>
internal sealed class DamagedException(string key, string reason) : Exception($"The document '{key}' is damaged: {reason}")
{
    /// <summary>Id of the user whose state contains the document. Null if it belongs to no player's state.</summary>
    public string? Owner => key.Split('/') is ["player", var userId, ..] ? userId : null;

    /// <summary>The key of everything that becomes useless if this document is lost: a player's whole state, or the document alone.</summary>
    public string KeyToSetAside => Owner is { } userId ? $"player/{userId}" : key;

    /// <summary>
    /// Whether the document contains the login data of a device. Then the request isn't repeated, because a repeated login would silently create a
    /// new player: the client first gets a message that the progress is lost.
    /// </summary>
    public bool IsOfLogin => key.StartsWith("account/", StringComparison.Ordinal);
}
