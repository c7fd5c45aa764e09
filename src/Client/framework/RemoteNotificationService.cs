using QIR.CORVANTE;

namespace Tivane;

/// <summary>News that are sent to the device. This client is connected to nobody who sends any.</summary>
public sealed class RemoteNotificationService : SingletonComponent<RemoteNotificationService>
{
    private bool isReady;

    public void RequestPermission() => isReady |= IsInitialized;
}
