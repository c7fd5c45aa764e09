namespace Tivane.SampleServer;

/// <summary>A document can't be read.</summary>
internal sealed class DamagedException(string key, string reason) : Exception($"The document '{key}' is damaged: {reason}")
{
    /// <summary>Whose state it belongs to; nobody's where it is something else.</summary>
    public string? Owner => key.Split('/') is ["player", var userId, ..] ? userId : null;

    /// <summary>The key of all that is of no use without it: a player's state is of one piece.</summary>
    public string Whole => Owner is { } userId ? $"player/{userId}" : key;

    /// <summary>Whoever comes with this login is nobody any more. All else comes back by itself, or its owner hears of it.</summary>
    public bool IsOfLogin => key.StartsWith("account/", StringComparison.Ordinal);
}
