namespace Tivane;

/// <summary>
/// What a manager's part of the stage looked like after each of its commands, so that the player can step back. A command adds a snapshot under
/// its index and edits it; a step back drops that index and all later ones, and the manager shows the last one left.
/// </summary>
/// <param name="copy">A copy that can be edited without changing the one before.</param>
public sealed class ScenarioSnapshots<T>(Func<T, T> copy) where T : class, new()
{
    private readonly List<(int Index, T State)> all = [];

    public IEnumerable<T> All => all.Select(static each => each.State);

    /// <summary>What is to be seen now, also while it is still on its way there.</summary>
    public T? Last => all.Count > 0 ? all[^1].State : null;

    /// <summary>Begins as a copy of the last one.</summary>
    public T Add(int index) => Add(index, Last is { } last ? copy(last) : new());

    public T Add(int index, T state)
    {
        all.Add((index, state));
        return state;
    }

    /// <returns>What to show again; none before the first command.</returns>
    public T? Back(int index)
    {
        // A story that has jumped back passes its indexes more than once.
        all.RemoveAll(each => each.Index >= index);
        return Last;
    }

    public void Clear() => all.Clear();
}
