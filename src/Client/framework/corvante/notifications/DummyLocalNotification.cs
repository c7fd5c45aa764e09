namespace QIR.CORVANTE.LocalNotification.Dummy;

/// <summary>Does nothing. Used on platforms where the game has no local notifications.</summary>
public sealed class LocalNotification : ILocalNotification
{
    public void ClearBadge() { }

    public void RequestPermission() { }

    public void RegisterChannel(string channelName) { }

    public void RegisterNotification(string notificationId, string title, string message, long fireUnixTime) { }

    public void UnregisterNotification(string notificationId) { }

    public void UnregisterNotifications() { }

    public LocalNotificationEntry[] GetNotificationEntries() => [];
}
