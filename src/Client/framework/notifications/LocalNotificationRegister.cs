using System.Collections;

namespace Tivane;

/// <summary>
/// Base of the components that each schedule one kind of notification and update it when the server sends new data. They start when the player has
/// been asked for permission to show notifications. The <see cref="APIReceiveHandler"/> on the same object passes them the server's records.
/// </summary>
public abstract class LocalNotificationRegister : Component
{
    protected static UserOptionSettingsStruct? Option => UserService.Instance.StructCache.Get<UserOptionSettingsStruct>();

    protected abstract IEnumerator OnInitialize();

    protected abstract void OnUserOptionSettingsUpdate(UserOptionSettingsStruct option);

    protected void Receive<T>(Action<T> onReceive) where T : BaseStruct => Get<APIReceiveHandler>()!.AddReceiver(new APIReceiver<T> { OnReceive = onReceive });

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
}
