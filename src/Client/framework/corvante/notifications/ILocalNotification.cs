namespace QIR.CORVANTE.LocalNotification;

/// <summary>Notifications that the device shows at a given time, also while the client is closed.</summary>
public interface ILocalNotification
{
    /// <summary>Takes the number away from the application's icon.</summary>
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
