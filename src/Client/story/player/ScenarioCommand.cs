using System.Collections;

namespace Tivane;

/// <summary>Carries a command out.</summary>
/// <param name="index">The command's place in the script, which also marks the snapshot that it leaves.</param>
/// <param name="parameters">See <see cref="ScenarioScript"/>; read them with <see cref="ScenarioHelper"/>.</param>
/// <param name="skip">The script is being rushed through: take effect at once.</param>
/// <returns>How long the story stays here; nothing to go on in the same frame.</returns>
public delegate IScenarioCommanded? CommandCallback(int index, List<string> parameters, bool skip);

/// <summary>Takes a command back. True when a step back goes on past it, false where it may end.</summary>
public delegate bool CommandBackCallback(int index, List<string> parameters);

/// <summary>Loads what a command will need, before the story begins.</summary>
public delegate IEnumerator CommandLoadResourceCallback(List<string> parameters);

/// <summary>A row of the command table.</summary>
/// <param name="Callback">Carries it out.</param>
/// <param name="BackCallback">Without it, a step back passes over the command.</param>
/// <param name="LoadCallback">What has to be there before the story begins.</param>
/// <param name="IsBack">Whether the player may step back while the story stays on this command.</param>
public readonly record struct ScenarioCommand(
    CommandCallback Callback, CommandBackCallback? BackCallback = null, CommandLoadResourceCallback? LoadCallback = null, bool IsBack = true)
{
    /// <summary>A command that a step back undoes and passes, which is what nearly all do.</summary>
    /// <param name="callback">Carries it out.</param>
    /// <param name="restore">Shows what was there before the command with this index.</param>
    /// <param name="loadCallback">What has to be there before the story begins.</param>
    public ScenarioCommand(CommandCallback callback, Action<int> restore, CommandLoadResourceCallback? loadCallback = null)
        : this(callback, Undo(restore), loadCallback) { }

    private static CommandBackCallback Undo(Action<int> restore) => (index, _) =>
    {
        restore(index);
        return true;
    };
}
