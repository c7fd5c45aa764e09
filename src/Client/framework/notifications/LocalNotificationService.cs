using System.Collections;
using QIR.CORVANTE;
using QIR.CORVANTE.LocalNotification;

namespace Tivane;

/// <summary>Schedules notifications that the device shows at a given time, even while the game is closed.</summary>
public sealed class LocalNotificationService : SingletonComponent<LocalNotificationService>
{
    /// <summary>The name of the notification channel, as players see it in the settings of their device.</summary>
    [FromScene] private string channelName = "";

    private bool isReady;

    /// <summary>Whether the player has been asked for permission to show notifications.</summary>
    public bool IsReady => IsInitialized && isReady;

    public void RequestPermission()
    {
        if (!IsInitialized) return;
        LocalNotification.Instance.RequestPermission();
        isReady = true;
    }

    public static string GetNotificationId(LocalNotificationGroup notificationGroup, string notificationKey) =>
        $"{LocalNotificationHelper.KeyToValueString(notificationGroup)}-{notificationKey}";

    /// <summary>Schedules a notification. It replaces an earlier one with the same group and key.</summary>
    /// <param name="fireUnixTime">When to show it, by the server's clock.</param>
    public void RegisterNotification(LocalNotificationGroup notificationGroup, string notificationKey, string title, string message, long fireUnixTime) =>
        LocalNotification.Instance.RegisterNotification(GetNotificationId(notificationGroup, notificationKey), title, message, fireUnixTime);

    public void UnregisterNotification(LocalNotificationGroup notificationGroup, string notificationKey) =>
        LocalNotification.Instance.UnregisterNotification(GetNotificationId(notificationGroup, notificationKey));

    public void UnregisterNotifications() => LocalNotification.Instance.UnregisterNotifications();

    protected override IEnumerator OnInitialize()
    {
        var config = ConfigService.Instance.Config;
        LocalNotification.Instance = PlatformHelper.PlatformType == PlatformType.Android
            ? new QIR.CORVANTE.LocalNotification.Android.LocalNotification(config.NotificationEncryptKey, config.NotificationEncryptIv)
            : new QIR.CORVANTE.LocalNotification.Dummy.LocalNotification();
        yield return Wait.Until(static () => APIService.IsValid && APIService.Instance.IsInitialized);
        yield return Wait.Until(static () => UserService.IsValid && UserService.Instance.IsInitialized);
        LocalNotification.Instance.RegisterChannel(channelName);
        LocalNotification.Instance.ClearBadge();
        Game.Device.FocusChanged += OnFocusChanged;
    }

    protected override void OnFinalize() => Game.Device.FocusChanged -= OnFocusChanged;

    private static void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus) LocalNotification.Instance.ClearBadge();
    }
}
