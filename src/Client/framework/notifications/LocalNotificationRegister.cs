using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of the components that each schedule one kind of notification and update it when the server sends new data. They start when the player has
/// been asked for permission to show notifications. The <see cref="APIReceiveHandler"/> on the same object passes them the server's records.
/// </summary>
public abstract class LocalNotificationRegister : Component
{
    /// <summary>
    /// The server's time at which the notification is due, or 0 if there is nothing to wait for. Also set while the player has turned the notification
    /// off, so that it can be scheduled when they turn it on again.
    /// </summary>
    private long fireUnixTime;

    protected static UserOptionSettingsStruct? Option => UserService.Instance.StructCache.Get<UserOptionSettingsStruct>();

    protected abstract IEnumerator OnInitialize();

    /// <summary>Whether the player has turned this notification on.</summary>
    protected abstract bool IsOn(UserOptionSettingsStruct option);

    protected abstract void RegisterNotification(long fireUnixTime);

    protected abstract void UnregisterNotification();

    protected void Receive<T>(Action<T> onReceive) where T : BaseStruct => Get<APIReceiveHandler>()!.AddReceiver(new APIReceiver<T> { OnReceive = onReceive });

    /// <param name="fireUnixTime">The server's time at which the notification is due, or 0 for none.</param>
    protected void Schedule(long fireUnixTime)
    {
        this.fireUnixTime = fireUnixTime;
        if (Option is { } option) OnUserOptionSettingsUpdate(option);
    }

    protected override void OnStart()
    {
        IEnumerator Begin()
        {
            yield return Wait.Until(static () => LocalNotificationService.IsValid && LocalNotificationService.Instance.IsReady);
            yield return OnInitialize();
            Receive<UserOptionSettingsStruct>(OnUserOptionSettingsUpdate);
        }
        StartStep(Begin());
    }

    private void OnUserOptionSettingsUpdate(UserOptionSettingsStruct option)
    {
        if (IsOn(option) && fireUnixTime > TimeService.Instance.NowUnixTime) RegisterNotification(fireUnixTime);
        else UnregisterNotification();
    }
}
