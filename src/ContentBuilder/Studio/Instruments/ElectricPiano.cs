/*
 * Computes a note sample by sample with two sine waves and a short high tone, whose strengths
 * shrink by a constant factor per sample. Strike writes the note into both channels and then damps
 * it, with the same time that Tail reports.
 */
using Tivane.Studio.Scores;

namespace Tivane.Studio.Instruments;

/// <summary>
/// An electric piano, made by frequency modulation: one sine wave changes the phase of another, more strongly for hard strokes. A short high tone
/// marks the beginning of each note.
/// </summary>
public sealed record ElectricPiano : Keyed
{
    private const double Ring = 1.6;
    private const double Damper = 0.25;

    protected override double Tail(Note note) => Damper;

    protected override void Strike(Note note, Span<float> left, Span<float> right, Random chance)
    {
        var step = 2 * Math.PI * Signals.Pitch.Frequency(note.Pitch) / Wave.Rate;
        // Is 1 at pitch 60, 2 at 36 and 0.5 at 84, so low notes ring longer and have more
        // overtones.
        var register = Math.Pow(2, (60 - note.Pitch) / 24);
        // Half the force halves the level but quarters the bend and the ping, so soft notes are
        // also mellower.
        float level = (float)(0.4 * note.Force), bend = (float)(1.5 * note.Force * note.Force * register), ping = (float)(0.16 * note.Force * note.Force);
        float fade = Fall(Ring * register), bendFade = Fall(0.5 * register), pingFade = Fall(0.09);
        double phase = 0;
        var rise = 1f / Wave.Samples(0.002);
        for (var i = 0; i < left.Length; i++)
        {
            phase += step;
            // The phase is reduced before the cast, because a float would lose precision as it
            // grows.
            var body = MathF.Sin((float)(phase % (2 * Math.PI)) + bend * MathF.Sin((float)(phase % (2 * Math.PI))));
            var tine = ping * MathF.Sin((float)(phase * 7 % (2 * Math.PI)));
            // Counts from the start of the song, so that notes played together sway between the
            // channels in step.
            var sway = 0.22f * MathF.Sin(2 * MathF.PI * 4.6f * (float)(note.Start + (double)i / Wave.Rate));
            var value = (body + tine) * level * Math.Min(1, i * rise);
            left[i] = value * (1 + sway);
            right[i] = value * (1 - sway);
            level *= fade;
            bend *= bendFade;
            ping *= pingFade;
        }
        Damp(note, Damper, left, right);
    }

    /// <summary>
    /// Returns the factor per sample that lowers a value to 1/e, about 37 %, after the given time.
    /// </summary>
    private static float Fall(double seconds) => (float)Math.Exp(-1 / (seconds * Wave.Rate));
}
