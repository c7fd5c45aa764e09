using QIR.CORVANTE;

namespace Tivane;

/// <summary>Notifications that the device shows while the game is closed.</summary>
public sealed class LocalNotificationService : SingletonComponent<LocalNotificationService>
{
    private bool isReady;

    /// <summary>The player has been asked whether he wants any.</summary>
    public bool IsReady => IsInitialized && isReady;

    public void RequestPermission() => isReady |= IsInitialized;
}
