namespace Tivane.Engine;

/// <summary>State of a running <see cref="TweenSequence"/>. The object is pooled and reused after the sequence has ended.</summary>
internal sealed class SequenceRun : IPooled
{
    private readonly List<Tween> parts = new(8);

    /// <summary>Index in <see cref="parts"/> of the tween that is running now.</summary>
    private int current;

    /// <summary>Id of the running sequence; 0 after its end.</summary>
    public int Id { get; set; }

    public bool IsPaused { get; set; }

    public Action? Completed { get; set; }

    public bool IsEmpty => parts.Count == 0;

    /// <summary>Whether the tween with this id is the part that may move now.</summary>
    public bool IsCurrent(int tween) => !IsPaused && current < parts.Count && parts[current].Id == tween;

    public void Append(Tween part)
    {
        part.JoinSequence(this);
        parts.Add(part);
    }

    /// <summary>
    /// Called when a part has ended or was cancelled at the given game time: starts the next part from that time, or completes the sequence.
    /// </summary>
    public void StartNext(double time)
    {
        // If the current part is still running, a later one was cancelled.
        if (Id == 0 || parts[current].IsRunning) return;
        while (current < parts.Count && !parts[current].IsRunning) current++;
        if (current < parts.Count) parts[current].BeginAt(time);
        else End(true);
    }

    public void Finish()
    {
        var id = Id;
        for (var i = current; Id == id && i < parts.Count; i++) parts[i].Finish();
    }

    public void Cancel(bool complete)
    {
        var completed = Completed;
        // The sequence ends before its parts are cancelled. Otherwise each cancelled part would start the next one.
        End(false);
        foreach (var part in parts) part.Cancel();
        if (complete) completed?.Invoke();
    }

    public void Reset()
    {
        parts.Clear();
        (current, IsPaused, Completed) = (0, false, null);
    }

    private void End(bool complete)
    {
        Game.Tweens.Forget(Id);
        Id = 0;
        if (complete) Completed?.Invoke();
    }
}
