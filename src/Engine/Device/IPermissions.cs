namespace Tivane.Engine;

/// <summary>What the player lets the game use of his device, by the system's names.</summary>
public interface IPermissions
{
    /// <summary>The version of the system's interfaces. Before 23 everything was allowed when a game was installed.</summary>
    int ApiLevel { get; }

    bool IsGranted(string permission);

    /// <summary>Asks the player, and does not wait for his answer.</summary>
    void Request(IReadOnlyList<string> permissions, int requestCode);
}
