namespace Tivane.Engine;

/// <summary>A clock that stands still until code advances it, so that tests and fast runs get the same times in every run.</summary>
public sealed class ManualClock : TimeProvider
{
    /// <summary>Date and time at the start of every run with this clock.</summary>
    private static readonly DateTimeOffset Beginning = new(2026, 4, 1, 12, 0, 0, TimeSpan.Zero);

    private long ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long GetTimestamp() => Volatile.Read(ref ticks);

    public override DateTimeOffset GetUtcNow() => Beginning.AddTicks(GetTimestamp());

    public void Advance(double seconds) => Interlocked.Add(ref ticks, (long)Math.Round(seconds * TimeSpan.TicksPerSecond));
}
