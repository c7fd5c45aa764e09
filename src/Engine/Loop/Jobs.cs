namespace Tivane.Engine;

/// <summary>Work on another thread whose result is handed over on the main thread, between frames.</summary>
public sealed class Job<T> : IWaitable, IJob
{
    private readonly Task<T> task;
    private readonly int dueFrame;

    internal Job(Task<T> task, int dueFrame) => (this.task, this.dueFrame) = (task, dueFrame);

    public bool IsDone { get; private set; }

    public Exception? Error { get; private set; }

    /// <summary>What the work gave; throws what it threw.</summary>
    public T Result => IsDone ? task.GetAwaiter().GetResult() : throw new InvalidOperationException("The job is not done yet; yield it in a step first.");

    /// <summary>Called on the main thread once it is done, whatever came of it.</summary>
    public event Action<Job<T>>? Done;

    bool IJob.TryDeliver(int frame, bool isManual)
    {
        if (isManual)
        {
            if (frame < dueFrame) return false;
            // The result belongs to this frame: a manual clock stands still until it is there.
            ((IAsyncResult)task).AsyncWaitHandle.WaitOne();
        }
        else if (!task.IsCompleted) return false;
        Error = task.Exception?.InnerException ?? (task.IsCanceled ? new OperationCanceledException() : null);
        IsDone = true;
        if (Done is { } done) Game.Guard(this, _ => done(this));
        return true;
    }
}

internal interface IJob
{
    bool TryDeliver(int frame, bool isManual);
}

/// <summary>
/// Everything that happens beside the main thread comes back through here. With the manual clock each job has a due frame and arrives in it,
/// neither sooner nor later, so that a run goes the same way every time.
/// </summary>
public sealed class Jobs
{
    private const int UsualFrames = 2;

    private readonly List<IJob> underWay = [];

    public int Count => underWay.Count;

    public Job<T> Run<T>(Func<T> work) => Follow(Task.Run(work));

    /// <param name="task">Work that has already begun.</param>
    /// <param name="frames">With the manual clock, how many frames it takes.</param>
    public Job<T> Follow<T>(Task<T> task, int frames = UsualFrames)
    {
        var job = new Job<T>(task, Game.Time.Frame + frames);
        underWay.Add(job);
        return job;
    }

    internal void Deliver()
    {
        if (underWay.Count == 0) return;
        var isManual = Game.Time.Source is ManualClock;
        for (var i = 0; i < underWay.Count; i++)
        {
            if (!underWay[i].TryDeliver(Game.Time.Frame, isManual)) continue;
            underWay.RemoveAt(i--);
        }
    }
}
