namespace QIR.CORVANTE.LocalNotification;

/// <summary>Schedules notifications that the device shows at a given time, even while the game is closed.</summary>
public interface ILocalNotification
{
    /// <summary>Removes the number of unread notifications from the application's icon.</summary>
    void ClearBadge();

    void RequestPermission();

    void RegisterChannel(string channelName);

    void RegisterNotification(string notificationId, string title, string message, long fireUnixTime);

    void UnregisterNotification(string notificationId);

    void UnregisterNotifications();

    LocalNotificationEntry[] GetNotificationEntries();
}

public class LocalNotificationEntry
{
    public string NotificationId = "";
    public long FireUnixTime;
}
