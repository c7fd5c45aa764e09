using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Listening;

/// <summary>Measures whether a voice sings the written notes in tune.</summary>
public static class PitchTracker
{
    private const int Window = 2048;

    /// <summary>
    /// Returns for each note how many cents (hundredths of a semitone) the sung pitch differs from the written one. It is measured in the middle of
    /// the note; very short notes are left out.
    /// </summary>
    public static List<(Note Note, double Cents)> Compare(Wave part, IEnumerable<Note> notes) =>
        [.. from note in notes
            where note.Length > 0.16
            let heard = PitchAt(part, Wave.Samples(note.Start + note.Length * 0.55))
            where heard > 0
            select (note, 100 * (Pitch.Note(heard) - note.Pitch))];

    /// <summary>
    /// Returns the frequency of the tone at this sample, or 0 if there is none. It follows from the time after which the waveform repeats most
    /// exactly.
    /// </summary>
    public static double PitchAt(Wave wave, int middle)
    {
        var start = middle - Window;
        if (start < 0 || start + Window * 2 > wave.Length) return 0;
        var samples = wave.Left.AsSpan(start, Window * 2);
        int shortest = Wave.Rate / 1100, longest = Wave.Rate / 90;
        var difference = new double[longest + 1];
        double sum = 0;
        for (var lag = 1; lag <= longest; lag++)
        {
            double total = 0;
            for (var i = 0; i < Window; i++)
            {
                double change = samples[i] - samples[i + lag];
                total += change * change;
            }
            sum += total;
            difference[lag] = sum > 0 ? total * lag / sum : 1;
        }
        // The waveform also repeats after two or more periods. So the shortest time that fits almost as well as the best one is taken.
        var best = difference[shortest..longest].Min();
        if (best > 0.3) return 0;
        for (var lag = shortest; lag < longest; lag++)
        {
            if (difference[lag] > best + 0.06 || difference[lag + 1] < difference[lag]) continue;
            double before = difference[lag - 1], here = difference[lag], after = difference[lag + 1];
            return Wave.Rate / (lag + 0.5 * (before - after) / (before - 2 * here + after));
        }
        return 0;
    }
}
