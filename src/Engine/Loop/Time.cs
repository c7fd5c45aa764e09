namespace Tivane.Engine;

/// <summary>The game's time, counted in frames. It has one source, so that a test can move it by hand.</summary>
public sealed class Time
{
    /// <summary>Some games of physics need even steps; fifty a second are plenty for this one.</summary>
    public const float FixedDelta = 0.02f;

    /// <summary>After a long stall the fixed steps give up what they can't make up for, or the stall would feed itself.</summary>
    private const int MostFixedSteps = 10;

    /// <summary>What takes longer is a stall and not a slow machine.</summary>
    private const float LongestUsualFrame = 1 / 20f;

    private readonly TimeProvider source;
    private readonly long start;
    private double fixedDebt;
    private int fixedStepsLeft;

    public Time(TimeProvider source)
    {
        this.source = source;
        start = source.GetTimestamp();
    }

    public TimeProvider Source => source;

    /// <summary>The number of the present frame; the first is 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Game time in seconds at the beginning of this frame.</summary>
    public double Now { get; private set; }

    /// <summary>Game time since the frame before, however long that took.</summary>
    public float Delta { get; private set; }

    /// <summary>
    /// Game time by which this frame came too late, because the one before had much to load or to draw for the first time. What began then
    /// leaves it out, or nobody would see its beginning. A clock that is moved by hand never stalls.
    /// </summary>
    public double Stall { get; private set; }

    /// <summary>Seconds since the start at the beginning of this frame, whatever the scale.</summary>
    public double RealNow { get; private set; }

    public float RealDelta { get; private set; }

    /// <summary>How fast game time passes: 1 as usual, 0 to hold it.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Seconds since the start at this very moment, not at the beginning of the frame.</summary>
    public double RealMoment => source.GetElapsedTime(start).TotalSeconds;

    /// <summary>Game time at this very moment.</summary>
    public double Moment => Now + (RealMoment - RealNow) * Scale;

    internal void NextFrame()
    {
        Frame++;
        var moment = RealMoment;
        RealDelta = (float)(moment - RealNow);
        RealNow = moment;
        Delta = RealDelta * Scale;
        Now += Delta;
        Stall = source is ManualClock ? 0 : Math.Max(0, RealDelta - LongestUsualFrame) * Scale;
        fixedDebt += Delta;
        fixedStepsLeft = MostFixedSteps;
    }

    internal bool TakeFixedStep()
    {
        // A hair's breadth of tolerance: 1/60 added up must give fifty steps a second, not forty-nine.
        if (fixedDebt < FixedDelta - 1e-6) return false;
        fixedDebt -= FixedDelta;
        if (fixedStepsLeft-- > 0) return true;
        fixedDebt = 0;
        return false;
    }
}
