namespace Tivane.Engine;

/// <summary>The handle of tweens that run one after another: each begins at the moment in which the one before it has ended.</summary>
public readonly record struct TweenSequence : IWaitable
{
    private readonly SequenceRun? run;

    internal TweenSequence(SequenceRun run) => (this.run, Id) = (run, run.Id);

    /// <summary>Counted together with the ids of tweens, so that either can be cancelled by its id.</summary>
    public int Id { get; }

    /// <summary>From its first part until the end of its last, also while it is paused.</summary>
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

    /// <summary>Ends it where it is; its parts are not completed.</summary>
    /// <param name="complete">Whether its own completion is called.</param>
    public void Cancel(bool complete = false) => Run?.Cancel(complete);

    /// <summary>Jumps to the end of each part that is left, in order, completions included.</summary>
    public void Finish() => Run?.Finish();
}
