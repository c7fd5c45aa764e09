namespace Tivane.Engine;

/// <summary>
/// A desktop asks nobody: what the game requests is granted, and kept in the preferences. "denied" there stands for a player who says no.
/// </summary>
public sealed class DesktopPermissions : IPermissions
{
    public const string KeyPrefix = "Permission/", Granted = "granted", Denied = "denied";

    public int ApiLevel { get; set; } = 34;

    public bool IsGranted(string permission) => Game.Preferences.Get(KeyPrefix + permission) == Granted;

    public void Request(IReadOnlyList<string> permissions, int requestCode)
    {
        foreach (var permission in permissions)
            if (Game.Preferences.Get(KeyPrefix + permission) != Denied) Game.Preferences.Set(KeyPrefix + permission, Granted);
    }
}
