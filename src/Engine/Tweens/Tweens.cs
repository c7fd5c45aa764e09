namespace Tivane.Engine;

/// <summary>Creates all tweens, and updates them once a frame after steps and animators, in the order of their creation.</summary>
public sealed class Tweens
{
    private readonly Pool<TweenRun> tweenPool = new("tweens");
    private readonly Pool<SequenceRun> sequencePool = new("tween sequences");
    private readonly List<TweenRun> tweens = [];
    private readonly List<SequenceRun> sequences = [];
    private readonly Dictionary<int, TweenRun> tweensById = [];
    private readonly Dictionary<int, SequenceRun> sequencesById = [];
    private int lastId;

    /// <summary>Number of tweens that have not ended, including those that have nothing to animate yet.</summary>
    public int Count => tweensById.Count;

    /// <summary>Allocates tweens and sequences in advance, so that none has to be allocated during play.</summary>
    public void Prepare(int tweenCount, int sequenceCount)
    {
        tweenPool.Prepare(tweenCount);
        sequencePool.Prepare(sequenceCount);
        tweens.EnsureCapacity(tweenCount);
        tweensById.EnsureCapacity(tweenCount);
        sequences.EnsureCapacity(sequenceCount);
        sequencesById.EnsureCapacity(sequenceCount);
    }

    /// <summary>
    /// Returns an empty tween. It already has an id, and starts when a method such as <see cref="Tween.Move"/> sets what it animates.
    /// </summary>
    public Tween Create()
    {
        var run = tweenPool.Take();
        run.Id = ++lastId;
        tweens.Add(run);
        tweensById.Add(run.Id, run);
        return new(run);
    }

    public TweenSequence CreateSequence()
    {
        var run = sequencePool.Take();
        run.Id = ++lastId;
        sequences.Add(run);
        sequencesById.Add(run.Id, run);
        return new(run);
    }

    /// <summary>Returns the tween with an id. After its end, returns an empty handle whose methods do nothing.</summary>
    public Tween Find(int id) => tweensById.TryGetValue(id, out var run) ? new(run) : default;

    /// <summary>Whether the tween or sequence with this id has started and not ended. Paused ones count as running.</summary>
    public bool IsRunning(int id) => Find(id).IsRunning || sequencesById.TryGetValue(id, out var sequence) && new TweenSequence(sequence).IsRunning;

    /// <summary>Stops the tween or sequence with this id. Its target keeps the current value. Does nothing if it has already ended.</summary>
    /// <param name="complete">Whether the completion callbacks run.</param>
    public void Cancel(int id, bool complete = false)
    {
        Find(id).Cancel(complete);
        if (sequencesById.TryGetValue(id, out var sequence)) sequence.Cancel(complete);
    }

    /// <summary>Stops all tweens and sequences without running their completion callbacks.</summary>
    public void CancelAll()
    {
        foreach (var sequence in sequences)
            if (sequence.Id != 0) sequence.Cancel(false);
        foreach (var tween in tweens)
            if (tween.Id != 0) tween.End(false);
    }

    internal void Forget(int id)
    {
        tweensById.Remove(id);
        sequencesById.Remove(id);
    }

    internal void Update()
    {
        // Tweens that a callback creates during this loop start in the next frame.
        var count = tweens.Count;
        for (var i = 0; i < count; i++)
            if (tweens[i].Id != 0) Move(tweens[i]);
        ReturnEnded(tweens, tweenPool);
        ReturnEnded(sequences, sequencePool);
    }

    private static void Move(TweenRun tween)
    {
        try
        {
            tween.Move(Game.Time.Now);
        }
        catch (Exception exception)
        {
            Game.Log.Exception(exception, $"in {tween}, which ends here");
            if (tween.Id != 0) tween.End(false);
        }
    }

    private static void ReturnEnded<T>(List<T> runs, Pool<T> pool) where T : IPooled, new()
    {
        var kept = 0;
        for (var i = 0; i < runs.Count; i++)
        {
            if (runs[i].Id != 0) runs[kept++] = runs[i];
            else pool.Return(runs[i]);
        }
        runs.RemoveRange(kept, runs.Count - kept);
    }
}
