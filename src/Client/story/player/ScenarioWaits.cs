namespace Tivane;

/// <summary>Stays as it was made.</summary>
public sealed class ScenarioCommanded : IScenarioCommanded
{
    public ScenarioWaitType WaitType { get; init; }

    public ScenarioSkipType SkipType { get; init; }

    public Action? ClickedCallback { get; init; }

    public bool AsksForTap => WaitType == ScenarioWaitType.Click;
}

/// <summary>Until a tween has ended, or a tap.</summary>
public sealed class ScenarioTweenCommanded : IScenarioCommanded
{
    public int TweenId { get; init; }

    public ScenarioWaitType WaitType => Game.Tweens.Find(TweenId).IsRunning ? ScenarioWaitType.Click : ScenarioWaitType.None;

    public ScenarioSkipType SkipType => ScenarioSkipType.Skip;
}

/// <summary>For a while that no tap shortens.</summary>
public sealed class ScenarioWaitSecondCommanded : IScenarioCommanded
{
    private double releaseTime;

    public ScenarioWaitType WaitType => Game.Time.Now > releaseTime ? ScenarioWaitType.None : ScenarioWaitType.NotClick;

    public ScenarioSkipType SkipType => ScenarioSkipType.Stop;

    public void SetTime(float waitSecond) => releaseTime = Game.Time.Now + waitSecond;
}

/// <summary>Until something has been loaded.</summary>
public sealed class ScenarioLoadingCommanded<T> : IScenarioCommanded where T : class
{
    public required ScenarioLoadingObject<T> LoadingObject { get; init; }

    /// <summary>The script is being rushed through, and need not wait.</summary>
    public bool CommandSkip { get; init; }

    public ScenarioWaitType WaitType => CommandSkip || LoadingObject.HasEnded ? ScenarioWaitType.None : ScenarioWaitType.NotClick;

    public ScenarioSkipType SkipType => ScenarioSkipType.Skip;
}
