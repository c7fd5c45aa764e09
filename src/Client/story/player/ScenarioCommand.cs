using System.Collections;

namespace Tivane;

/// <summary>Carries out a command of a story's script.</summary>
/// <param name="index">Index of the command in the script. Managers store their snapshots of the stage under this index.</param>
/// <param name="parameters">
/// The command's parameters, which <see cref="ScenarioScript"/> lists. Read them with <see cref="ScenarioHelper"/>, where a default value of null
/// makes a parameter required.
/// </param>
/// <param name="skip">Whether the player is skipping ahead: then the command should take effect at once.</param>
/// <returns>What the story has to wait for, or null to carry out the next command in the same frame.</returns>
public delegate IScenarioCommanded? CommandCallback(int index, List<string> parameters, bool skip);

/// <summary>
/// Undoes a command of a story's script when the player steps back. Returns true if the step back continues to earlier commands, false if it may end
/// here.
/// </summary>
public delegate bool CommandBackCallback(int index, List<string> parameters);

/// <summary>Loads the assets that a command of a story's script needs. Called before the story begins.</summary>
public delegate IEnumerator CommandLoadResourceCallback(List<string> parameters);

/// <summary>How a command of a story's script is carried out, undone and prepared.</summary>
/// <param name="Callback">Carries out the command.</param>
/// <param name="BackCallback">Undoes the command. If null, a step back passes over it.</param>
/// <param name="LoadCallback">Loads what the command needs, before the story begins; null if it needs nothing.</param>
/// <param name="IsBack">Whether the player may step back while the story waits on this command.</param>
public readonly record struct ScenarioCommand(
    CommandCallback Callback, CommandBackCallback? BackCallback = null, CommandLoadResourceCallback? LoadCallback = null, bool IsBack = true)
{
    /// <summary>Creates the usual kind of command: a step back undoes it and continues to earlier commands.</summary>
    /// <param name="callback">Carries out the command.</param>
    /// <param name="restore">Restores what the stage showed before the command with the given index.</param>
    /// <param name="loadCallback">Loads what the command needs, before the story begins; null if it needs nothing.</param>
    public ScenarioCommand(CommandCallback callback, Action<int> restore, CommandLoadResourceCallback? loadCallback = null)
        : this(callback, Undo(restore), loadCallback) { }

    private static CommandBackCallback Undo(Action<int> restore) => (index, _) =>
    {
        restore(index);
        return true;
    };
}
