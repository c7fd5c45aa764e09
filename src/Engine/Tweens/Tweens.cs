namespace Tivane.Engine;

/// <summary>Moves all tweens once a frame, after steps and animators, in the order in which they were created.</summary>
public sealed class Tweens
{
    private readonly Pool<TweenRun> tweenPool = new("tweens");
    private readonly Pool<SequenceRun> sequencePool = new("tween sequences");
    private readonly List<TweenRun> tweens = [];
    private readonly List<SequenceRun> sequences = [];
    private readonly Dictionary<int, TweenRun> tweensById = [];
    private readonly Dictionary<int, SequenceRun> sequencesById = [];
    private int lastId;

    /// <summary>How many have not ended, the empty ones included.</summary>
    public int Count => tweensById.Count;

    /// <summary>Makes room beforehand, so that none has to be made while the game plays.</summary>
    public void Prepare(int tweenCount, int sequenceCount)
    {
        tweenPool.Prepare(tweenCount);
        sequencePool.Prepare(sequenceCount);
        tweens.EnsureCapacity(tweenCount);
        tweensById.EnsureCapacity(tweenCount);
        sequences.EnsureCapacity(sequenceCount);
        sequencesById.EnsureCapacity(sequenceCount);
    }

    /// <summary>An empty tween: its id is known at once, and it begins when it is told what to do.</summary>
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

    /// <summary>The tween with an id, for whoever kept only that; one that has ended gives an empty handle, which does nothing.</summary>
    public Tween Find(int id) => tweensById.TryGetValue(id, out var run) ? new(run) : default;

    /// <summary>Whether the tween or sequence with this id still has something to do; a paused one has.</summary>
    public bool IsRunning(int id) => Find(id).IsRunning || sequencesById.TryGetValue(id, out var sequence) && new TweenSequence(sequence).IsRunning;

    /// <summary>Ends the tween or sequence with this id where it is; nothing happens when there is none any more.</summary>
    /// <param name="id">Its <see cref="Tween.Id"/>.</param>
    /// <param name="complete">Whether its completion is called.</param>
    public void Cancel(int id, bool complete = false)
    {
        Find(id).Cancel(complete);
        if (sequencesById.TryGetValue(id, out var sequence)) sequence.Cancel(complete);
    }

    /// <summary>Ends everything where it is, without completions.</summary>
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
        // Those that are created meanwhile begin in the next frame.
        var count = tweens.Count;
        for (var i = 0; i < count; i++)
            if (tweens[i].Id != 0) Move(tweens[i]);
        TakeBackEnded(tweens, tweenPool);
        TakeBackEnded(sequences, sequencePool);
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

    private static void TakeBackEnded<T>(List<T> runs, Pool<T> pool) where T : IPooled, new()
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
