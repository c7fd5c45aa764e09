using System.Numerics;

namespace Tivane;

/// <summary>Keeps a list of all animations that are running on the stage, so that one tap can finish all of them.</summary>
public sealed class ScenarioClickedSkipManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    private readonly List<int> tweens = [];
    private readonly List<SkipAnimator> animators = [];

    /// <summary>The newest tween for each object. The key also says whether the tween changes the object's position or its scale.</summary>
    private readonly Dictionary<(Transform Target, bool IsPosition), Tween> latestTweens = [];

    /// <summary>Whether a tween is running that a tap would finish.</summary>
    public bool IsTween => tweens.Exists(static id => Game.Tweens.Find(id).IsRunning);

    public bool IsWait => IsTween;

    /// <summary>Creates a tween that a tap finishes. Everything on the stage that takes time has to use such a tween.</summary>
    public Tween GetTween()
    {
        var tween = Game.Tweens.Create();
        tweens.Add(tween.Id);
        return tween;
    }

    /// <summary>
    /// Moves an object to a position relative to its anchor. With 0 seconds the position is set at once, because the next command may read it.
    /// </summary>
    public void Move(Transform target, Vector3 to, float seconds, EaseType ease) => Start(target, true, GetTween().Move(target, to, seconds), seconds, ease);

    /// <summary>Scales an object. With 0 seconds the scale is set at once, because the next command may read it.</summary>
    public void Scale(Transform target, Vector3 to, float seconds, EaseType ease) => Start(target, false, GetTween().Scale(target, to, seconds), seconds, ease);

    /// <summary>Registers an animator. The next tap makes it play the given state.</summary>
    public void AddSkipAnimator(Animator animator, string skipedStateName) => animators.Add(new(animator, skipedStateName));

    /// <param name="sec">Duration of the wait, in seconds.</param>
    /// <param name="cancel">Whether a tap ends the wait early.</param>
    public IScenarioCommanded Wait(float sec, bool cancel)
    {
        if (cancel) return new ScenarioTweenCommanded { TweenId = GetTween().Timer(sec).SetTarget(Transform).Id };
        var wait = new ScenarioWaitSecondCommanded();
        wait.SetTime(sec);
        return wait;
    }

    /// <summary>Finishes all running tweens, and sends the registered animators to their final states.</summary>
    public void FinishWaitAll()
    {
        // The lists are copied and cleared before anything is finished: a completion callback may start new tweens, which must run until the next
        // tap.
        int[] moving = [.. tweens];
        tweens.Clear();
        latestTweens.Clear();
        // Moves each tween to its end at once.
        foreach (var id in moving) TweenHelper.CansecAndLastUpdate(id);
        SkipAnimator[] playing = [.. animators];
        animators.Clear();
        foreach (var (animator, state) in playing)
            if (animator is { IsDestroyed: false, IsActive: true } && !animator.IsPlaying(state)) animator.Play(state);
    }

    public void Reset() => FinishWaitAll();

    /// <summary>
    /// Starts a move or a scaling, and cancels the object's previous one: if that ran longer, it would pull the object back at the end.
    /// </summary>
    private void Start(Transform target, bool isPosition, Tween tween, float seconds, EaseType ease)
    {
        if (latestTweens.Remove((target, isPosition), out var last)) last.Cancel();
        tween.SetEase(ease);
        if (seconds <= 0) tween.Finish();
        else latestTweens[(target, isPosition)] = tween;
    }

    private readonly record struct SkipAnimator(Animator Animator, string SkipedStateName);
}
