namespace Tivane.Engine;

/// <summary>
/// Permissions on a desktop, which has no dialog for them: every request is granted, and the result is stored in the preferences. If "denied" is
/// stored there, the request is denied, which simulates a player who refuses.
/// </summary>
public sealed class DesktopPermissions : IPermissions
{
    public const string KeyPrefix = "Permission/", Granted = "granted", Denied = "denied";

    /// <summary>From API level 23 on, the game asks for permissions while it runs.</summary>
    public int ApiLevel { get; set; } = 34;

    public bool IsGranted(string permission) => Game.Preferences.Get(KeyPrefix + permission) == Granted;

    public void Request(IReadOnlyList<string> permissions, int requestCode)
    {
        foreach (var permission in permissions)
            if (Game.Preferences.Get(KeyPrefix + permission) != Denied) Game.Preferences.Set(KeyPrefix + permission, Granted);
    }
}
