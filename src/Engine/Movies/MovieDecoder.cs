namespace Tivane.Engine;

/// <summary>Opens a movie and makes its pictures one by one, beside the main thread and without garbage.</summary>
internal sealed class MovieDecoder(Func<Stream> open) : IThreadPoolWorkItem
{
    private readonly ManualResetEventSlim done = new();
    private MovieReader? reader;
    private volatile bool isClosed;

    /// <summary>The movie, once the first picture is there.</summary>
    public MovieReader? Movie => reader;

    /// <summary>The picture that was asked for last.</summary>
    public int Picture { get; private set; }

    public byte[] Pixels { get; private set; } = [];

    public Exception? Error { get; private set; }

    public bool IsDone => done.IsSet;

    public void Begin(int picture)
    {
        Picture = picture;
        done.Reset();
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    public void Wait() => done.Wait();

    public void Close()
    {
        isClosed = true;
        // Else it does so itself when it is done.
        if (IsDone) reader?.Dispose();
    }

    void IThreadPoolWorkItem.Execute()
    {
        try
        {
            reader ??= new(open());
            Pixels = reader.Read(Picture);
        }
        catch (Exception exception)
        {
            Error = exception;
        }
        done.Set();
        if (isClosed) reader?.Dispose();
    }
}
