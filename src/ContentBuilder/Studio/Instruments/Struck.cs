using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Instruments;

/// <summary>
/// One of the tones with which a struck bar, bell or string sounds: its frequency relative to the note, its strength, and the seconds in which it
/// fades by 60 dB at middle C.
/// </summary>
public readonly record struct Mode(double Ratio, double Strength, double Ring);

/// <summary>Synthesises bells, bars and piano strings: a stroke starts a few tones, which fade by themselves.</summary>
public sealed record Struck(Mode[] Modes) : Keyed
{
    private const double HighestTone = 16000;

    /// <summary>Seconds in which a note fades after its end. Null lets it sound until it has faded by itself.</summary>
    public double? Damper { get; init; }

    /// <summary>The knock of the hammer: its strength, and its frequency in hertz.</summary>
    public (double Strength, double Frequency) Knock { get; init; }

    /// <summary>
    /// Seconds during which the hammer touches the string or bar: short for hard hammers, longer for felt. The sound begins as slowly as that,
    /// because it would click otherwise.
    /// </summary>
    public double Contact { get; init; } = 0.0005;

    /// <summary>Difference in cents between two strings that play each note, which lets it shimmer. With 0, there is only one string.</summary>
    public double Shimmer { get; init; }

    /// <summary>How much duller a soft stroke sounds than a hard one.</summary>
    public double Softness { get; init; } = 1;

    protected override double Tail(Note note) => Damper ?? Math.Max(0.1, Modes.Max(mode => mode.Ring) * Register(note) - note.Length);

    protected override void Strike(Note note, Span<float> left, Span<float> right, Random chance)
    {
        var pitch = Pitch.Frequency(note.Pitch);
        var strings = Shimmer > 0 ? 2 : 1;
        foreach (var mode in Modes)
            for (var s = 0; s < strings; s++)
            {
                var side = (s - 0.5) * (strings - 1);
                var frequency = pitch * mode.Ratio * Math.Pow(2, side * Shimmer / 1200);
                var strength = 0.25 * mode.Strength * note.Force * Math.Pow(mode.Ratio, -Softness * (1 - note.Force)) / strings;
                if (frequency < HighestTone) Ring(frequency, strength, mode.Ring * Register(note), (float)side * 0.7f, left, right);
            }
        AddKnock(note.Force, left, right, chance);
        Soften(left);
        Soften(right);
        if (Damper is { } seconds) Damp(note, seconds, left, right);
    }

    private void Soften(Span<float> samples)
    {
        var length = Math.Min(samples.Length, Wave.Samples(Contact));
        for (var i = 0; i < length; i++) samples[i] *= 0.5f - 0.5f * MathF.Cos(MathF.PI * i / length);
    }

    /// <summary>Returns a factor for the time in which a note fades: high notes fade sooner.</summary>
    private static double Register(Note note) => Math.Pow(2, (60 - note.Pitch) / 20);

    private static void Ring(double frequency, double strength, double ring, float side, Span<float> left, Span<float> right)
    {
        // Each sample of a fading sine wave follows from the two before it. That is much faster than to calculate each sine.
        var decay = Math.Exp(-6.9 / (ring * Wave.Rate));
        var turn = 2 * Math.PI * frequency / Wave.Rate;
        float forward = (float)(2 * decay * Math.Cos(turn)), back = (float)(-decay * decay);
        float last = 0, value = (float)(strength * Math.Sin(turn));
        for (int i = 1, end = Math.Min(left.Length, Wave.Samples(ring * 1.1)); i < end; i++)
        {
            left[i] += value * (1 - side);
            right[i] += value * (1 + side);
            (last, value) = (value, forward * value + back * last);
        }
    }

    private void AddKnock(double force, Span<float> left, Span<float> right, Random chance)
    {
        if (Knock.Strength == 0) return;
        var filter = Filter.BandPass(Knock.Frequency, 1.2);
        var level = (float)(Knock.Strength * force * force);
        var decay = MathF.Exp(-1 / (0.006f * Wave.Rate));
        for (var i = 0; i < Math.Min(left.Length, Wave.Samples(0.04)); i++)
        {
            var value = filter.Next(chance.NextSingle() * 2 - 1) * level;
            left[i] += value;
            right[i] += value;
            level *= decay;
        }
    }
}
