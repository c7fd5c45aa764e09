namespace Tivane;

public enum ScenarioWaitType
{
    /// <summary>The story goes on without waiting.</summary>
    None = 0,

    /// <summary>The story waits for a tap.</summary>
    Click = 1,

    /// <summary>The story waits and a tap doesn't end the wait. The tap takes effect afterwards.</summary>
    NotClick = 2,
}

public enum ScenarioSkipType
{
    /// <summary>
    /// A tap finishes all running animations. The script's next commands then run without waiting, up to the first one whose type is not Skip.
    /// </summary>
    Skip = 0,

    /// <summary>Commands that run without waiting (see <see cref="Skip"/>) stop here, and the story waits as this command requires.</summary>
    Stop = 1,

    /// <summary>A tap finishes all running animations, but the story doesn't go on to the next command.</summary>
    StopOnce = 2,
}

/// <summary>
/// Describes how a story waits after a command of its script. The properties are read again in every frame, so their values may change during the
/// wait.
/// </summary>
public interface IScenarioCommanded
{
    ScenarioWaitType WaitType { get; }

    ScenarioSkipType SkipType { get; }

    /// <summary>Called when the player taps, or steps back, during the wait.</summary>
    Action? ClickedCallback => null;

    /// <summary>Whether the player is expected to tap. An input lock of <see cref="ScenarioFadeManager"/> is released then.</summary>
    bool AsksForTap => false;
}
