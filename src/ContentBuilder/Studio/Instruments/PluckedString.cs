using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Instruments;

/// <summary>
/// Synthesises plucked strings such as those of guitar and harp: noise repeats with the period of the note, and loses high frequencies at each
/// repetition.
/// </summary>
public sealed record PluckedString : Keyed
{
    /// <summary>Seconds in which an open string fades by 60 dB.</summary>
    public double Ring { get; init; } = 3;

    /// <summary>Brightness of the sound, from 0 to 1.</summary>
    public double Brightness { get; init; } = 0.6;

    /// <summary>Position at which the string is plucked, as a share of its length. Near the end (0), it sounds thin.</summary>
    public double Place { get; init; } = 0.18;

    /// <summary>Seconds in which a note fades by 60 dB after its end.</summary>
    public double Damper { get; init; } = 0.12;

    /// <summary>
    /// Spreads the notes of a chord as if it were strummed: each note starts later by this many seconds for every whole tone above the last C.
    /// </summary>
    public double Strum { get; init; }

    protected override double Tail(Note note) => Damper + Strum * 6;

    protected override void Strike(Note note, Span<float> left, Span<float> right, Random chance)
    {
        var period = Wave.Rate / Pitch.Frequency(note.Pitch);
        // The string is half a sample shorter than the period of the note, because averaging two samples (below) delays the sound by as much.
        var whole = (int)(period - 0.5 - 0.1);
        var rest = period - 0.5 - whole;
        // An all-pass filter adds the rest of the string's length, a fraction of a sample.
        var tuning = (float)((1 - rest) / (1 + rest));
        var loss = (float)Math.Pow(10, -3 * period / (Ring * Wave.Rate));
        var line = Pluck(whole, note.Force, chance);
        var start = Wave.Samples(Strum * (note.Pitch % 12) / 2);
        float last = 0, tunedIn = 0, tunedOut = 0;
        for (int i = start, at = 0; i < left.Length; i++)
        {
            var value = line[at];
            var average = (value + last) * 0.5f * loss;
            last = value;
            tunedOut = tuning * (average - tunedOut) + tunedIn;
            tunedIn = average;
            line[at] = tunedOut;
            if (++at == whole) at = 0;
            left[i] = value;
            right[i] = value;
        }
        Damp(note, Damper, left, right);
    }

    private float[] Pluck(int length, double force, Random chance)
    {
        var smooth = (float)Math.Clamp(Brightness * (0.4 + 0.7 * force), 0.05, 1);
        var line = new float[length];
        var value = 0f;
        for (var i = 0; i < length; i++) line[i] = value += smooth * ((chance.NextSingle() * 2 - 1) - value);
        var gap = Math.Max(1, (int)(length * Place));
        var plucked = new float[length];
        for (var i = 0; i < length; i++) plucked[i] = (line[i] - line[(i + gap) % length]) * (float)force * 0.5f;
        var middle = plucked.Average();
        return [.. plucked.Select(sample => sample - middle)];
    }
}
