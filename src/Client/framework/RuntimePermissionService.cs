using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player for the use of his device. Older systems have asked him when the game was installed.</summary>
public sealed class RuntimePermissionService : SingletonComponent<RuntimePermissionService>
{
    /// <summary>The first system version that asks while the game runs.</summary>
    public const int TargetSdkVersion = 23;

    private int sdkVersion;

    public bool HasPermission(string permission) => !ShouldRequestPermission() || Game.Device.Permissions.IsGranted(permission);

    /// <summary>Returns at once; <see cref="HasPermission"/> tells what the player has answered.</summary>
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
