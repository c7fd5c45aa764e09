using System.Text.Json;

namespace Tivane.Engine;

/// <summary>Nobody shows them while the game is closed: those whose time comes then are gone. All that was asked stands in the journal.</summary>
public sealed class DesktopNotifications : INotifications
{
    private const string Key = "Notifications";

    private readonly SortedDictionary<int, Notification> pending = [];

    public DesktopNotifications()
    {
        foreach (var notification in Load())
            if (notification.FireUnixTime > Now) pending[notification.Code] = notification;
    }

    public Journal Journal { get; } = new("notifications");

    private static long Now => Game.Time.Source.GetUtcNow().ToUnixTimeSeconds();

    public void RegisterChannel(string name) => Journal.Write($"channel {name}");

    public void Register(int code, string title, string text, long fireUnixTime)
    {
        pending[code] = new(code, title, text, fireUnixTime);
        Journal.Write($"register {code} for {Journal.Moment(fireUnixTime)}: {title} / {text}");
        Save();
    }

    public void Unregister(int code)
    {
        Journal.Write($"unregister {code}");
        if (pending.Remove(code)) Save();
    }

    public void UnregisterAll()
    {
        Journal.Write("unregister all");
        pending.Clear();
        Save();
    }

    public bool HasPending(int code) => pending.ContainsKey(code);

    public Notification? TakeDue()
    {
        if (pending.Count == 0) return null;
        var now = Now;
        foreach (var notification in pending.Values)
        {
            if (notification.FireUnixTime > now) continue;
            pending.Remove(notification.Code);
            Journal.Write($"show {notification.Code}");
            Save();
            return notification;
        }
        return null;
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

    private void Save() => Game.Preferences.Set(Key, JsonSerializer.Serialize(pending.Values));
}
