namespace Tivane.Engine;

/// <summary>Work on another thread whose result is delivered on the main thread, at the beginning of a frame.</summary>
public sealed class Job<T> : IWaitable, IJob
{
    private readonly Task<T> task;
    private readonly int dueFrame;

    internal Job(Task<T> task, int dueFrame) => (this.task, this.dueFrame) = (task, dueFrame);

    public bool IsDone { get; private set; }

    public Exception? Error { get; private set; }

    /// <summary>The result of the work. If the work has thrown an exception, reading this property throws it again.</summary>
    public T Result => IsDone ? task.GetAwaiter().GetResult() : throw new InvalidOperationException("The job is not done yet; yield it in a step first.");

    /// <summary>Raised on the main thread when the work has ended, whether it succeeded or failed.</summary>
    public event Action<Job<T>>? Done;

    bool IJob.TryDeliver(int frame, bool isManual)
    {
        if (isManual)
        {
            if (frame < dueFrame) return false;
            // With a manual clock the result must arrive in exactly this frame, so the main thread waits for it.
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
/// Runs work on other threads and delivers its results on the main thread. With a manual clock every result arrives exactly in the frame in which it
/// is due, so that each run is the same.
/// </summary>
public sealed class Jobs
{
    /// <summary>With a manual clock, results are delivered this many frames after the start of the work.</summary>
    private const int DefaultFrames = 2;

    private readonly List<IJob> running = [];

    public int Count => running.Count;

    public Job<T> Run<T>(Func<T> work) => Follow(Task.Run(work));

    /// <param name="task">Work that has already started.</param>
    /// <param name="frames">Number of frames until the result is delivered. Only applies with a manual clock.</param>
    public Job<T> Follow<T>(Task<T> task, int frames = DefaultFrames)
    {
        var job = new Job<T>(task, Game.Time.Frame + frames);
        running.Add(job);
        return job;
    }

    internal void Deliver()
    {
        if (running.Count == 0) return;
        var isManual = Game.Time.Source is ManualClock;
        for (var i = 0; i < running.Count; i++)
        {
            if (!running[i].TryDeliver(Game.Time.Frame, isManual)) continue;
            running.RemoveAt(i--);
        }
    }
}
