using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Instruments;

/// <summary>
/// One way in which a struck body rings: its frequency against the note, its strength, and the seconds in which it falls by 60 dB at middle C.
/// </summary>
public readonly record struct Mode(double Ratio, double Strength, double Ring);

/// <summary>Bells, bars and piano strings: a blow sets a few tones ringing, which die away by themselves.</summary>
public sealed record Struck(Mode[] Modes) : Keyed
{
    private const double HighestTone = 16000;

    /// <summary>Seconds until a note dies once its key is up; without it, notes ring on.</summary>
    public double? Damper { get; init; }

    /// <summary>Strength and frequency of the knock of the hammer.</summary>
    public (double Strength, double Frequency) Knock { get; init; }

    /// <summary>Seconds that the hammer touches the body: hard ones a moment, felt longer. Without it the stroke would be a click.</summary>
    public double Contact { get; init; } = 0.0005;

    /// <summary>Two strings a note, so many cents apart, shimmer against one another.</summary>
    public double Shimmer { get; init; }

    /// <summary>How much duller a soft blow sounds.</summary>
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

    /// <summary>High notes ring shorter.</summary>
    private static double Register(Note note) => Math.Pow(2, (60 - note.Pitch) / 20);

    private static void Ring(double frequency, double strength, double ring, float side, Span<float> left, Span<float> right)
    {
        // A decaying sine follows from its last two values alone.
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
