using System.Collections;

namespace Tivane;

/// <summary>Covers the stage during a change of scenery. Input is locked until the stage is visible again.</summary>
public sealed class ScenarioFadeManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>Animator states of the scene change: the stage is being covered, stays covered, is visible, and is being uncovered.</summary>
    public const string SceneChangeStartName = "Start", SceneChangeRepeatName = "Repeat", SceneChangeWaitName = "Wait", SceneChangeEndName = "End";

    private readonly ScenarioSnapshots<Cover> covers = new(static last => last);

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;
    [FromScene] private Animator sceneChangeAnimator = null!;
    [FromScene] private Image fadeImage = null!;
    private IDisposable? input;
    private Step? ending;

    public enum Type
    {
        SceneChange = 0,
        Black = 1,
        White = 2,
    }

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [new("Fade", new(CommandFade, BackCommandFade))];

    private SceneObject SceneChange => sceneChangeAnimator.Object;

    public void Reset()
    {
        covers.Clear();
        Show(null);
    }

    public void End() => ReleaseInput();

    /// <summary>Unlocks input before the fade has ended, because the player is asked for a tap.</summary>
    public void ReleaseInput()
    {
        input?.Dispose();
        input = null;
    }

    /// <summary>Plays the animation that uncovers the stage, then calls <paramref name="onEnd"/>.</summary>
    public IEnumerator PlayEndAnimation(Action onEnd)
    {
        sceneChangeAnimator.Play(SceneChangeEndName, 0, 0);
        yield return Wait.Until(() => sceneChangeAnimator.IsPlaying(SceneChangeWaitName));
        onEnd();
    }

    protected override void OnDestroy() => ReleaseInput();

    private IScenarioCommanded? CommandFade(int index, List<string> parameters, bool skip)
    {
        var isCovering = ScenarioHelper.GetBool(parameters, 0, null, nameof(CommandFade));
        var type = ScenarioHelper.GetEnum<Type>(parameters, 1, Type.SceneChange, nameof(CommandFade));
        var seconds = ScenarioHelper.GetInt(parameters, 2, 500, nameof(CommandFade)) / 1000f;
        if (!Enum.IsDefined(type)) return null;
        covers.Add(index, new() { Type = isCovering ? type : null });
        if (isCovering) input ??= InputService.IsValid ? InputService.Instance.ScopeLock() : null;
        return type == Type.SceneChange ? ChangeScene(isCovering) : FadeColor(isCovering, type == Type.Black ? Color.Black : Color.White, seconds);
    }

    private void BackCommandFade(int index)
    {
        ReleaseInput();
        Show(covers.Back(index)?.Type);
    }

    private ScenarioFadeCommanded ChangeScene(bool isCovering)
    {
        ending?.Stop();
        SceneChange.Active = true;
        if (isCovering)
        {
            sceneChangeAnimator.Play(SceneChangeStartName, 0, 0);
            return new(() => !SceneChange.IsActive || sceneChangeAnimator.IsPlaying(SceneChangeRepeatName));
        }
        ending = StartStep(PlayEndAnimation(() =>
        {
            ReleaseInput();
            SceneChange.Active = false;
        }));
        return new(() => !SceneChange.IsActive || sceneChangeAnimator.IsPlaying(SceneChangeWaitName));
    }

    private ScenarioFadeCommanded FadeColor(bool isCovering, Color color, float seconds)
    {
        var isFaded = false;
        fadeImage.Object.Active = true;
        fadeImage.Color = color;
        skipManager.GetTween().Alpha(fadeImage, isCovering ? 1 : 0, seconds).SetFrom(isCovering ? 0 : 1).OnComplete(() =>
        {
            isFaded = true;
            if (isCovering) return;
            fadeImage.Object.Active = false;
            ReleaseInput();
        }).UpdateNow();
        return new(() => isFaded);
    }

    /// <summary>Covers the stage at once, without an animation. With null, the stage is uncovered.</summary>
    private void Show(Type? type)
    {
        ReleaseInput();
        ending?.Stop();
        SceneChange.Active = type == Type.SceneChange;
        if (SceneChange.Active) sceneChangeAnimator.Play(SceneChangeRepeatName, 0, 0);
        fadeImage.Object.Active = type is Type.Black or Type.White;
        fadeImage.Color = type == Type.White ? Color.White : Color.Black;
    }

    private sealed class Cover
    {
        /// <summary>What covers the stage; null if nothing does.</summary>
        public Type? Type { get; init; }
    }

    /// <summary>Waits until a fade has ended. A tap can't shorten the wait.</summary>
    private sealed class ScenarioFadeCommanded(Func<bool> isFaded) : IScenarioCommanded
    {
        public ScenarioWaitType WaitType => isFaded() ? ScenarioWaitType.None : ScenarioWaitType.NotClick;

        public ScenarioSkipType SkipType => ScenarioSkipType.Stop;
    }
}
