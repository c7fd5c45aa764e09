namespace Tivane;

public enum ScenarioWaitType
{
    /// <summary>The story goes on.</summary>
    None = 0,

    /// <summary>It stays until a tap.</summary>
    Click = 1,

    /// <summary>It stays, and a tap is kept for later.</summary>
    NotClick = 2,
}

public enum ScenarioSkipType
{
    /// <summary>A tap finishes what moves and rushes on to the next stop.</summary>
    Skip = 0,

    /// <summary>Rushing ends here.</summary>
    Stop = 1,

    /// <summary>A tap finishes what moves, and the story stays.</summary>
    StopOnce = 2,
}

/// <summary>How long a story stays on a command. It is read anew in every frame, so it may change its mind.</summary>
public interface IScenarioCommanded
{
    ScenarioWaitType WaitType { get; }

    ScenarioSkipType SkipType { get; }

    /// <summary>Called when the player taps here, or steps back from here.</summary>
    Action? ClickedCallback => null;

    /// <summary>The player is asked for a tap: whatever holds touches back has to let go.</summary>
    bool AsksForTap => false;
}
