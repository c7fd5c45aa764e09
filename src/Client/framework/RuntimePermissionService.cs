using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Asks the player for permission to use parts of the device, such as the camera. Older Android versions ask when the game is installed instead.
/// </summary>
public sealed class RuntimePermissionService : SingletonComponent<RuntimePermissionService>
{
    /// <summary>The first Android API level on which permissions are requested while the game runs.</summary>
    public const int TargetSdkVersion = 23;

    private int sdkVersion;

    public bool HasPermission(string permission) => !ShouldRequestPermission() || Game.Device.Permissions.IsGranted(permission);

    /// <summary>Asks the player and returns at once. Call <see cref="HasPermission"/> later to get the answer.</summary>
    public void RequestPermissions(string[] permissions)
    {
        if (ShouldRequestPermission()) Game.Device.Permissions.Request(permissions, requestCode: 0);
    }

    public bool ShouldRequestPermission() => sdkVersion >= TargetSdkVersion;

    protected override IEnumerator OnInitialize()
    {
        sdkVersion = Game.Device.Permissions.ApiLevel;
        yield break;
    }
}
