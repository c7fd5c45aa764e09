namespace Tivane.SampleServer;

/// <summary>The client's clock, or one that is ahead of it by what the server was told to skip.</summary>
internal sealed class ServerClock(TimeProvider source)
{
    private long skipped;

    /// <summary>In Unix seconds.</summary>
    public long Now => source.GetUtcNow().ToUnixTimeSeconds() + Volatile.Read(ref skipped);

    /// <summary>In seconds, for what takes less than one. Nothing is skipped here.</summary>
    public double Moment => source.GetUtcNow().UtcTicks / (double)TimeSpan.TicksPerSecond;

    public void Skip(long seconds) => Interlocked.Add(ref skipped, seconds);
}
