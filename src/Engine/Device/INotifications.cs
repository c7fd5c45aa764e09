namespace Tivane.Engine;

/// <summary>
/// Notifications that the device shows at a set time, even if the game is not running. Each has a number (code) that identifies it.
/// </summary>
public interface INotifications
{
    /// <summary>Creates the category (channel) of the game's notifications. Phones list it by this name in their settings.</summary>
    void RegisterChannel(string name);

    /// <summary>Schedules a notification. It replaces an earlier one with the same code.</summary>
    void Register(int code, string title, string text, long fireUnixTime);

    void Unregister(int code);

    void UnregisterAll();

    bool HasPending(int code);

    /// <summary>Whether <see cref="TakeDue"/> would return a notification. Cheap enough to be called every frame.</summary>
    bool IsOneDue { get; }

    /// <summary>
    /// Removes and returns a notification that is due and that the game's window has to show. Always null if the device shows notifications itself.
    /// </summary>
    Notification? TakeDue();
}

public sealed record Notification(int Code, string Title, string Text, long FireUnixTime);
