namespace Tivane;

/// <summary>Knows what moves on the stage, so that one tap finishes it all.</summary>
public sealed class ScenarioClickedSkipManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    private readonly List<int> tweens = [];
    private readonly List<SkipAnimator> animators = [];

    /// <summary>Whether anything moves that a tap would finish.</summary>
    public bool IsTween => tweens.Exists(static id => Game.Tweens.Find(id).IsRunning);

    public bool IsWait => IsTween;

    /// <summary>All that takes time on the stage begins with this.</summary>
    public Tween GetTween()
    {
        var tween = Game.Tweens.Create();
        tweens.Add(tween.Id);
        return tween;
    }

    /// <summary>A tap sends the animator to a state.</summary>
    public void AddSkipAnimator(Animator animator, string skipedStateName) => animators.Add(new(animator, skipedStateName));

    /// <param name="sec">How long the story stays.</param>
    /// <param name="cancel">Whether a tap ends the wait.</param>
    public IScenarioCommanded Wait(float sec, bool cancel)
    {
        if (cancel) return new ScenarioTweenCommanded { TweenId = GetTween().Timer(sec).SetTarget(Transform).Id };
        var wait = new ScenarioWaitSecondCommanded();
        wait.SetTime(sec);
        return wait;
    }

    /// <summary>Brings all that moves to its end.</summary>
    public void FinishWaitAll()
    {
        // What ends may begin something else, which is left to the next tap.
        int[] moving = [.. tweens];
        tweens.Clear();
        foreach (var id in moving) TweenHelper.CansecAndLastUpdate(id);
        SkipAnimator[] playing = [.. animators];
        animators.Clear();
        foreach (var (animator, state) in playing)
            if (animator is { IsDestroyed: false, IsActive: true } && !animator.IsPlaying(state)) animator.Play(state);
    }

    public void Reset() => FinishWaitAll();

    private readonly record struct SkipAnimator(Animator Animator, string SkipedStateName);
}
