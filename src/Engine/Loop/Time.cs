namespace Tivane.Engine;

/// <summary>
/// The game's time, updated once a frame. All of it comes from a single clock, which tests can replace by a <see cref="ManualClock"/>.
/// </summary>
public sealed class Time
{
    /// <summary>Seconds of game time between two fixed updates.</summary>
    public const float FixedDelta = 0.02f;

    /// <summary>
    /// Most fixed updates in a single frame. After a long stall the others are dropped, because making up for all of them would cause the next stall.
    /// </summary>
    private const int MaxFixedSteps = 10;

    /// <summary>Seconds. A longer frame is treated as a single stall, such as loading, and not as the normal speed of a slow machine.</summary>
    private const float LongestUsualFrame = 1 / 20f;

    private readonly TimeProvider source;
    private readonly long start;

    /// <summary>Seconds of game time that the fixed updates have not covered yet.</summary>
    private double fixedDebt;
    private int fixedStepsLeft;

    public Time(TimeProvider source)
    {
        this.source = source;
        start = source.GetTimestamp();
    }

    public TimeProvider Source => source;

    /// <summary>Number of the current frame, counted from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Game time in seconds at the beginning of this frame.</summary>
    public double Now { get; private set; }

    /// <summary>Seconds of game time since the previous frame.</summary>
    public float Delta { get; private set; }

    /// <summary>
    /// Seconds of game time by which this frame is late because the previous one had to load much or to draw things for the first time. Animations
    /// started in the previous frame leave this time out, or their beginning would not be seen. Always 0 with a <see cref="ManualClock"/>.
    /// </summary>
    public double Stall { get; private set; }

    /// <summary>Seconds since the start of the game, at the beginning of this frame. Not affected by <see cref="Scale"/>.</summary>
    public double RealNow { get; private set; }

    public float RealDelta { get; private set; }

    /// <summary>Speed of game time: 1 is normal, 0 pauses the game.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>
    /// Seconds since the start of the game at the moment of the call, while <see cref="RealNow"/> stays the same for a whole frame.
    /// </summary>
    public double RealMoment => source.GetElapsedTime(start).TotalSeconds;

    /// <summary>Game time in seconds at the moment of the call, while <see cref="Now"/> stays the same for a whole frame.</summary>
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
        fixedStepsLeft = MaxFixedSteps;
    }

    internal bool TakeFixedStep()
    {
        // The tolerance evens out rounding errors: frames of 1/60 second must give 50 fixed updates a second, not 49.
        if (fixedDebt < FixedDelta - 1e-6) return false;
        fixedDebt -= FixedDelta;
        if (fixedStepsLeft-- > 0) return true;
        fixedDebt = 0;
        return false;
    }
}
