using System.Numerics;

namespace Tivane;

/// <summary>Knows what moves on the stage, so that one tap finishes it all.</summary>
public sealed class ScenarioClickedSkipManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    private readonly List<int> tweens = [];
    private readonly List<SkipAnimator> animators = [];

    /// <summary>The latest way of each thing to its place and to its size.</summary>
    private readonly Dictionary<(Transform Thing, bool IsPlace), Tween> ways = [];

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

    /// <summary>Takes something to a place, seen from its anchor. A way that takes no time is gone at once: the next command may count on it.</summary>
    public void Move(Transform thing, Vector3 to, float seconds, EaseType ease) => Go(thing, true, GetTween().Move(thing, to, seconds), seconds, ease);

    /// <summary>The same for its size.</summary>
    public void Scale(Transform thing, Vector3 to, float seconds, EaseType ease) => Go(thing, false, GetTween().Scale(thing, to, seconds), seconds, ease);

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
        ways.Clear();
        foreach (var id in moving) TweenHelper.CansecAndLastUpdate(id);
        SkipAnimator[] playing = [.. animators];
        animators.Clear();
        foreach (var (animator, state) in playing)
            if (animator is { IsDestroyed: false, IsActive: true } && !animator.IsPlaying(state)) animator.Play(state);
    }

    public void Reset() => FinishWaitAll();

    /// <summary>A longer way that began earlier would pull it back at last.</summary>
    private void Go(Transform thing, bool isPlace, Tween tween, float seconds, EaseType ease)
    {
        if (ways.Remove((thing, isPlace), out var last)) last.Cancel();
        tween.SetEase(ease);
        if (seconds <= 0) tween.Finish();
        else ways[(thing, isPlace)] = tween;
    }

    private readonly record struct SkipAnimator(Animator Animator, string SkipedStateName);
}
