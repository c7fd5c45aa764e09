namespace Tivane.Engine;

/// <summary>Notices that the device shows when their time has come, whether the game runs or not. Each is known by a number.</summary>
public interface INotifications
{
    void RegisterChannel(string name);

    /// <summary>Takes the place of one with the same number.</summary>
    void Register(int code, string title, string text, long fireUnixTime);

    void Unregister(int code);

    void UnregisterAll();

    bool HasPending(int code);

    /// <summary>Whether there is one for <see cref="TakeDue"/>; cheap enough for every frame.</summary>
    bool IsOneDue { get; }

    /// <summary>One that the game's own window is to show now. A device that shows them itself has none.</summary>
    Notification? TakeDue();
}

public sealed record Notification(int Code, string Title, string Text, long FireUnixTime);
