using System.Collections;

namespace Tivane;

/// <summary>
/// Keeps a notification in step with what the server says. It begins when the player has been asked whether he wants any, and hears of
/// records through the <see cref="APIReceiveHandler"/> beside it.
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
