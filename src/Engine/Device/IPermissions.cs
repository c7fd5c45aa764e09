namespace Tivane.Engine;

/// <summary>What the player allows the game to use on the device, such as notifications. Permissions have the operating system's names.</summary>
public interface IPermissions
{
    /// <summary>The API version of the operating system. Below 23, all permissions were granted when a game was installed.</summary>
    int ApiLevel { get; }

    bool IsGranted(string permission);

    /// <summary>Asks the player for permissions. Returns at once, without waiting for the answer.</summary>
    /// <param name="requestCode">Identifies the request in the operating system's reply, which the game doesn't use.</param>
    void Request(IReadOnlyList<string> permissions, int requestCode);
}
