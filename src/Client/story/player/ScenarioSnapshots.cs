namespace Tivane;

/// <summary>
/// Snapshots of a manager's part of the stage, one for each command that changed it, so that the player can step back. A command adds a snapshot
/// under its index and edits it. A step back removes the snapshots from an index on, and the manager shows the last one left.
/// </summary>
/// <param name="copy">Copies a snapshot. Editing the copy must not change the original.</param>
public sealed class ScenarioSnapshots<T>(Func<T, T> copy) where T : class, new()
{
    private readonly List<(int Index, T State)> all = [];

    public IEnumerable<T> All => all.Select(static each => each.State);

    /// <summary>The newest snapshot, or null. It describes the stage as it will be when all running animations have ended.</summary>
    public T? Last => all.Count > 0 ? all[^1].State : null;

    /// <summary>Adds a copy of the newest snapshot for the command with this index. The caller then edits the copy.</summary>
    public T Add(int index) => Add(index, Last is { } last ? copy(last) : new());

    public T Add(int index, T state)
    {
        all.Add((index, state));
        return state;
    }

    /// <summary>Removes the snapshots of the command with this index and of all later ones. Returns the newest one left, or null.</summary>
    public T? Back(int index)
    {
        // After a jump back in the script, the list is not sorted by index, so all snapshots are checked.
        all.RemoveAll(each => each.Index >= index);
        return Last;
    }

    public void Clear() => all.Clear();
}
