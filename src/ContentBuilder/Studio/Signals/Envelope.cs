namespace Tivane.Studio.Signals;

/// <summary>
/// The volume of a note over time: it rises, falls to the level <see cref="Held"/>, and fades after the note's end. All other values are in seconds.
/// </summary>
public sealed record Envelope(double Attack, double Decay, double Held, double Release)
{
    /// <summary>Seconds after the end of a note until it can't be heard any more.</summary>
    public double Tail => Release * 7;

    public Follower Start() => new(this);

    public struct Follower(Envelope shape)
    {
        private readonly float rise = (float)(1 / Math.Max(1, shape.Attack * Wave.Rate));
        private readonly float fall = Pace(shape.Decay);
        private readonly float release = Pace(shape.Release);
        private readonly float held = (float)shape.Held;
        private float level;
        private bool risen;

        public float Next(bool keyDown)
        {
            if (!keyDown) level -= level * release;
            else if (risen) level += (held - level) * fall;
            else if ((level += rise) >= 1) risen = true;
            return level;
        }

        private static float Pace(double seconds) => (float)(1 - Math.Exp(-1 / Math.Max(1, seconds * Wave.Rate)));
    }
}
