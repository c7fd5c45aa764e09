namespace Tivane;

/// <summary>Makes a story wait after a command. The properties don't change during the wait.</summary>
public sealed class ScenarioCommanded : IScenarioCommanded
{
    public ScenarioWaitType WaitType { get; init; }

    public ScenarioSkipType SkipType { get; init; }

    public Action? ClickedCallback { get; init; }

    public bool AsksForTap => WaitType == ScenarioWaitType.Click;
}

/// <summary>Makes a story wait until a tween has ended. A tap finishes the tween.</summary>
public sealed class ScenarioTweenCommanded : IScenarioCommanded
{
    public int TweenId { get; init; }

    public ScenarioWaitType WaitType => Game.Tweens.Find(TweenId).IsRunning ? ScenarioWaitType.Click : ScenarioWaitType.None;

    public ScenarioSkipType SkipType => ScenarioSkipType.Skip;
}

/// <summary>Makes a story wait for a fixed time, which a tap can't shorten.</summary>
public sealed class ScenarioWaitSecondCommanded : IScenarioCommanded
{
    private double releaseTime;

    public ScenarioWaitType WaitType => Game.Time.Now > releaseTime ? ScenarioWaitType.None : ScenarioWaitType.NotClick;

    public ScenarioSkipType SkipType => ScenarioSkipType.Stop;

    public void SetTime(float waitSecond) => releaseTime = Game.Time.Now + waitSecond;
}

/// <summary>Makes a story wait until an object of its stage has been loaded.</summary>
public sealed class ScenarioLoadingCommanded<T> : IScenarioCommanded where T : class
{
    public required ScenarioLoadingObject<T> LoadingObject { get; init; }

    /// <summary>Whether the player is skipping ahead: then the story doesn't wait for the object.</summary>
    public bool CommandSkip { get; init; }

    public ScenarioWaitType WaitType => CommandSkip || LoadingObject.HasEnded ? ScenarioWaitType.None : ScenarioWaitType.NotClick;

    public ScenarioSkipType SkipType => ScenarioSkipType.Skip;
}
