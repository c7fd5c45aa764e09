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

    protected override bool IsOn(UserOptionSettingsStruct option) => option.WasNotifyWhenRecovery;

    protected override void RegisterNotification(long fireUnixTime) => LocalNotificationService.Instance.RegisterNotification(
        LocalNotificationGroup.Stamina, key, LanguageService.Instance.Text("LocalNotification001"), LanguageService.Instance.Text("LocalNotification002"),
        fireUnixTime);

    protected override void UnregisterNotification() => LocalNotificationService.Instance.UnregisterNotification(LocalNotificationGroup.Stamina, key);

    private void OnUserParameterUpdate(UserParameterStruct userParameter)
    {
        var missing = userParameter.MaxStamina - userParameter.Stamina;
        if (missing <= 0) Schedule(0);
        else if (long.TryParse(userParameter.StaminaOneUpDate, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var nextPoint))
            Schedule(nextPoint + ConstList.STAMINA_ONE_UP_SECONDS * (long)(missing - 1));
        else
            Game.Log.Warning($"The server's time for the next point of stamina is invalid: '{userParameter.StaminaOneUpDate}'. No notification is scheduled.");
    }
}
