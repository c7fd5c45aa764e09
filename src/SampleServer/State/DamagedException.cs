namespace Tivane.SampleServer;

/// <summary>A document can't be read.</summary>
internal sealed class DamagedException(string key, Exception reason) : Exception($"The document '{key}' is damaged: {reason.Message}", reason)
{
    /// <summary>What its owner's documents begin with: a player's state is of one piece, and half of it would be none.</summary>
    public string Whole => key.Split('/') is ["player", var userId, ..] ? $"player/{userId}/" : key;

    /// <summary>Somebody loses what he has played. All else comes back by itself.</summary>
    public bool IsLoss => key.StartsWith("player/", StringComparison.Ordinal) || key.StartsWith("account/", StringComparison.Ordinal);
}
