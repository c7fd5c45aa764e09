namespace Tivane.Engine;

/// <summary>Opens a movie and decodes its frames one by one, on another thread and without allocating memory.</summary>
internal sealed class MovieDecoder(Func<Stream> open) : IThreadPoolWorkItem
{
    private readonly ManualResetEventSlim done = new();
    private MovieReader? reader;
    private volatile bool isClosed;

    /// <summary>The movie; null until the decoding thread has opened it.</summary>
    public MovieReader? Movie => reader;

    /// <summary>Index of the movie's frame that was requested last.</summary>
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
        // Closes the file at once only if no frame is being decoded. Otherwise the decoding thread closes it when the frame is done.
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
