namespace Tivane.Engine;

/// <summary>Handle of tweens that run one after another. Each starts at the exact time at which the previous one ended.</summary>
public readonly record struct TweenSequence : IWaitable
{
    private readonly SequenceRun? run;

    internal TweenSequence(SequenceRun run) => (this.run, Id) = (run, run.Id);

    /// <summary>Unique among all tweens and sequences, so that <see cref="Tweens.Cancel"/> can take either kind of id.</summary>
    public int Id { get; }

    /// <summary>True from the first appended tween to the end of the last one, also while the sequence is paused.</summary>
    public bool IsRunning => Run is { IsEmpty: false };

    bool IWaitable.IsDone => !IsRunning;

    private SequenceRun? Run => run?.Id == Id ? run : null;

    public TweenSequence Append(Tween part)
    {
        Run?.Append(part);
        return this;
    }

    public TweenSequence AppendWait(float seconds) => Append(Game.Tweens.Create().Timer(seconds));

    public TweenSequence AppendCall(Action call) => Append(Game.Tweens.Create().Timer(0).OnComplete(call));

    public TweenSequence OnComplete(Action listener)
    {
        if (Run is { } run) run.Completed += listener;
        return this;
    }

    public TweenSequence Pause()
    {
        if (Run is { } run) run.IsPaused = true;
        return this;
    }

    public TweenSequence Resume()
    {
        if (Run is { } run) run.IsPaused = false;
        return this;
    }

    /// <summary>Stops the sequence and all its tweens. The completion callbacks of these tweens do not run.</summary>
    /// <param name="complete">Whether the completion callbacks of the sequence itself run.</param>
    public void Cancel(bool complete = false) => Run?.Cancel(complete);

    /// <summary>
    /// Jumps to the end of the sequence: applies the end values of all remaining tweens, in order, and runs all completion callbacks.
    /// </summary>
    public void Finish() => Run?.Finish();
}
