using Tivane.Studio.Instruments;
using Tivane.Studio.Listening;
using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Mixing;

/// <summary>Plays one part and brings it to its place and loudness in the mix.</summary>
public static class Channel
{
    /// <summary>Every part is first brought to this loudness, so that the levels in a score mean what they say whatever the instrument.</summary>
    private const double Reference = -20;

    /// <param name="player">Plays the part.</param>
    public static Wave Record(Part part, IInstrument player, IReadOnlyList<Note> notes, int length)
    {
        var wave = new Wave(length);
        player.Play(notes, wave);
        Equalize(part.Instrument, wave);
        var loudness = Loudness.Of(wave);
        if (loudness <= Loudness.Silence) return wave;
        if (Band.IsVoice(part.Instrument))
        {
            new Compressor(loudness, 2.5).Apply(wave);
            loudness = Loudness.Of(wave);
        }
        wave.Scale(Decibels.ToGain(Reference + part.Level - loudness));
        Pan(wave, part.Pan);
        return wave;
    }

    /// <summary>Each kind of part gives way where another one lives.</summary>
    private static void Equalize(string instrument, Wave wave)
    {
        if (Band.IsKit(instrument)) return;
        if (Band.IsBass(instrument))
        {
            Filter.HighPass(34).Apply(wave);
            Filter.Bell(58, -2.5, 1.2).Apply(wave);
        }
        else if (Band.IsVoice(instrument))
        {
            Filter.HighPass(170).Apply(wave);
            Filter.Bell(3300, 3, 0.8).Apply(wave);
            Filter.HighShelf(9000, 3).Apply(wave);
        }
        else
        {
            Filter.HighPass(150).Apply(wave);
            Filter.Bell(2600, -3, 0.7).Apply(wave);
        }
    }

    private static void Pan(Wave wave, double pan)
    {
        if (pan == 0) return;
        float left = (float)Math.Sqrt(1 - pan), right = (float)Math.Sqrt(1 + pan);
        for (var i = 0; i < wave.Length; i++)
        {
            wave.Left[i] *= left;
            wave.Right[i] *= right;
        }
    }
}
