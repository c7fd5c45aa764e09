using Tivane.Studio.Instruments;
using Tivane.Studio.Listening;
using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Mixing;

/// <summary>Plays one part of a song, and gives it its tone, volume and stereo position for the mix.</summary>
public static class Channel
{
    /// <summary>
    /// Loudness in LUFS that every part gets before its own level is applied. So a level in a song file means the same for all instruments.
    /// </summary>
    private const double Reference = -20;

    /// <summary>If a section gives a part another level, its volume starts to change this many seconds before the section begins.</summary>
    private const double Slide = 0.04;

    public static Wave Record(Part part, IInstrument player, Arrangement music, int length)
    {
        var wave = new Wave(length);
        player.Play(music.Tracks[part.Name], wave);
        Equalize(part.Instrument, wave);
        var loudness = Loudness.Of(wave);
        if (loudness <= Loudness.Silence) return wave;
        if (Band.IsVoice(part.Instrument))
        {
            new Compressor(loudness, 2.5).Apply(wave);
            loudness = Loudness.Of(wave);
        }
        wave.Scale(Decibels.ToGain(Reference + part.Level - loudness));
        Ride(wave, part, music);
        Pan(wave, part.Pan);
        return wave;
    }

    /// <summary>Changes the part's volume in sections that give it another level.</summary>
    private static void Ride(Wave wave, Part part, Arrangement music)
    {
        if (music.Sections.TrueForAll(place => !place.Section.Levels.ContainsKey(part.Name))) return;
        var (slide, before) = (Wave.Samples(Slide), GainIn(music.Sections[0]));
        foreach (var place in music.Sections)
        {
            var (after, start) = (GainIn(place), Math.Max(0, Wave.Samples(place.Start) - slide));
            var end = place == music.Sections[^1] ? wave.Length : Wave.Samples(place.End) - slide;
            for (var i = start; i < end; i++)
            {
                var gain = before + (after - before) * Math.Min(1, (float)(i - start) / slide);
                wave.Left[i] *= gain;
                wave.Right[i] *= gain;
            }
            before = after;
        }

        float GainIn(Arrangement.Placed place) => Decibels.ToGain(place.Section.Levels.GetValueOrDefault(part.Name, part.Level) - part.Level);
    }

    /// <summary>Makes the frequencies quieter that are more important in other parts, so that all parts can be heard.</summary>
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
