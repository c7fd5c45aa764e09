/*
 * Keeps one stamina notification in step with two inputs: the player's stamina record and the
 * notification options. A change of either leads to the same handler, which registers the
 * notification while stamina is below its maximum and otherwise unregisters it. Both calls use the
 * same group and key, so they concern the same notification.
 */
using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Schedules a notification for the time when the player's stamina is full again.</summary>
public sealed class LocalNotificationRegisterStamina : LocalNotificationRegister
{
    private static readonly string key = LocalNotificationHelper.KeyToValueString(NotificationKey.Full);

    public enum NotificationKey
    {
        Full = 1,
    }

    protected override IEnumerator OnInitialize()
    {
        Receive<UserParameterStruct>(OnUserParameterUpdate);
        yield break;
    }

    /// <summary>
    /// Takes the stamina record from the cache, since a change of options brings none with it. The
    /// record may be null, which still lets the handler unregister.
    /// </summary>
    protected override void OnUserOptionSettingsUpdate(UserOptionSettingsStruct option) =>
        OnUserParameterUpdate(UserService.Instance.StructCache.Get<UserParameterStruct>());

    private static void OnUserParameterUpdate(UserParameterStruct? userParameter)
    {
        // WasNotifyWhenRecovery is the player's setting for this notification.
        if (Option is not { } option || option.WasNotifyWhenRecovery && userParameter is null) return;
        // The record can't be null here if the setting is on, because the check above has already
        // returned in that case.
        if (option.WasNotifyWhenRecovery && userParameter!.Stamina < userParameter.MaxStamina) RegisterNotification(userParameter);
        else UnregisterNotification();
    }

    private static void RegisterNotification(UserParameterStruct userParameter)
    {
        if (!long.TryParse(userParameter.StaminaOneUpDate, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var nextPoint))
        {
            Game.Log.Warning($"The server's time for the next point of stamina is invalid: '{userParameter.StaminaOneUpDate}'. No notification is scheduled.");
            return;
        }
        // The next point arrives at nextPoint, so only the points after it add time. With 7 of 10
        // stamina, that is 10 - 7 - 1 = 2 further intervals.
        var fullTime = nextPoint + ConstList.STAMINA_ONE_UP_SECONDS * (long)(userParameter.MaxStamina - userParameter.Stamina - 1);
        // When the options change, the record can be hours old.
        LocalNotificationService.Instance.RegisterNotification(LocalNotificationGroup.Stamina, key,
            LanguageService.Instance.Text("LocalNotification001"), LanguageService.Instance.Text("LocalNotification002"),
            Math.Max(fullTime, TimeService.Instance.NowUnixTime));
    }

    private static void UnregisterNotification() => LocalNotificationService.Instance.UnregisterNotification(LocalNotificationGroup.Stamina, key);
}
