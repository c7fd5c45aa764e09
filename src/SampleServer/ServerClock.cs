namespace Tivane.SampleServer;

/// <summary>The server's time: the client's clock plus the time that tests or developers have skipped.</summary>
internal sealed class ServerClock(TimeProvider source)
{
    private long skipped;

    /// <summary>The server's time in Unix seconds.</summary>
    public long Now => source.GetUtcNow().ToUnixTimeSeconds() + Volatile.Read(ref skipped);

    /// <summary>The time in seconds with fractions, for measuring short durations. Time skipped with <see cref="Skip"/> is not included.</summary>
    public double Moment => source.GetUtcNow().UtcTicks / (double)TimeSpan.TicksPerSecond;

    public void Skip(long seconds) => Interlocked.Add(ref skipped, seconds);
}
