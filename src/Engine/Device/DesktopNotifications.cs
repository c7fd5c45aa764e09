using System.Text.Json;

namespace Tivane.Engine;

/// <summary>
/// Notifications on a desktop. The game shows them itself, so those that fall due while it is closed are lost. All calls are written to a journal
/// file.
/// </summary>
public sealed class DesktopNotifications : INotifications
{
    private const string Key = "Notifications";

    /// <summary>Ordered by the time at which they are to be shown.</summary>
    private readonly List<Notification> pending =
        [.. Load().Where(static notification => notification.FireUnixTime > Now).OrderBy(static notification => notification.FireUnixTime)];

    public Journal Journal { get; } = new("notifications");

    public bool IsOneDue => pending.Count > 0 && pending[0].FireUnixTime <= Now;

    private static long Now => Game.Time.Source.GetUtcNow().ToUnixTimeSeconds();

    public void RegisterChannel(string name) => Journal.Write($"channel {name}");

    public void Register(int code, string title, string text, long fireUnixTime)
    {
        Journal.Write($"register {code} for {Journal.Moment(fireUnixTime)}: {title} / {text}");
        pending.RemoveAll(notification => notification.Code == code);
        var place = pending.FindIndex(other => other.FireUnixTime > fireUnixTime);
        pending.Insert(place < 0 ? pending.Count : place, new(code, title, text, fireUnixTime));
        Save();
    }

    public void Unregister(int code)
    {
        Journal.Write($"unregister {code}");
        // A phone has already shown what is due. Here, the game may still have to wait with it, for example until a song has ended.
        if (pending.RemoveAll(notification => notification.Code == code && notification.FireUnixTime > Now) > 0) Save();
    }

    public void UnregisterAll()
    {
        Journal.Write("unregister all");
        pending.Clear();
        Save();
    }

    public bool HasPending(int code) => pending.Exists(notification => notification.Code == code);

    public Notification? TakeDue()
    {
        if (!IsOneDue) return null;
        var due = pending[0];
        pending.RemoveAt(0);
        Journal.Write($"show {due.Code}");
        Save();
        return due;
    }

    private static Notification[] Load()
    {
        try
        {
            return Game.Preferences.Get(Key) is { Length: > 0 } text ? JsonSerializer.Deserialize<Notification[]>(text) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private void Save() => Game.Preferences.Set(Key, JsonSerializer.Serialize(pending));
}
