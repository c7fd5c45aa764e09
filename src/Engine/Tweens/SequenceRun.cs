namespace Tivane.Engine;

/// <summary>A sequence at work, pooled like its tweens.</summary>
internal sealed class SequenceRun : IPooled
{
    private readonly List<Tween> parts = new(8);
    private int turn;

    /// <summary>0 once it has ended.</summary>
    public int Id { get; set; }

    public bool IsPaused { get; set; }

    public Action? Completed { get; set; }

    public bool IsEmpty => parts.Count == 0;

    public bool IsTurnOf(int tween) => !IsPaused && turn < parts.Count && parts[turn].Id == tween;

    public void Append(Tween part)
    {
        part.AwaitTurn(this);
        parts.Add(part);
    }

    /// <summary>A part has ended, however that came; the next one takes over from that moment.</summary>
    public void GoOn(double time)
    {
        if (Id == 0 || parts[turn].IsRunning) return;
        while (turn < parts.Count && !parts[turn].IsRunning) turn++;
        if (turn < parts.Count) parts[turn].BeginAt(time);
        else End(true);
    }

    public void Finish()
    {
        var id = Id;
        for (var i = turn; Id == id && i < parts.Count; i++) parts[i].Finish();
    }

    public void Cancel(bool complete)
    {
        var completed = Completed;
        End(false);
        foreach (var part in parts) part.Cancel();
        if (complete) completed?.Invoke();
    }

    public void Reset()
    {
        parts.Clear();
        (turn, IsPaused, Completed) = (0, false, null);
    }

    private void End(bool complete)
    {
        Game.Tweens.Forget(Id);
        Id = 0;
        if (complete) Completed?.Invoke();
    }
}
