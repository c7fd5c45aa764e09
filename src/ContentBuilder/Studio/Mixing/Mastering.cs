using Tivane.Studio.Listening;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Mixing;

/// <summary>Corrects the spectrum and the loudness of a finished mix.</summary>
public static class Mastering
{
    /// <summary>Loudness of songs in LUFS.</summary>
    public const double SongLoudness = -14;

    /// <summary>Loudness of menu music in LUFS. It is quieter than songs, so that voices and effects are heard over it.</summary>
    public const double MenuLoudness = -20;

    /// <summary>Seconds of silence that are added after a song, because the show on stage lasts longer than the music.</summary>
    private const double SilenceAfterSong = 2;

    /// <summary>Level in decibels (0 is full level) below which the end of a song counts as silent.</summary>
    private const double Inaudible = -60;
    private const double Ceiling = -1.5;
    private const double LargestCorrection = 4;

    public static Wave Finish(Wave mix, double fadeOut)
    {
        Balance(mix);
        Polish(mix, SongLoudness);
        return new Wave(mix.Length + Wave.Samples(SilenceAfterSong)).Add(mix.Soften(0, fadeOut));
    }

    /// <summary>Returns the length of the song in samples, without the silence at its end.</summary>
    public static int FindEnd(Wave song)
    {
        var (end, softest) = (song.Length, (float)Decibels.ToGain(Inaudible));
        while (end > 0 && MathF.Max(MathF.Abs(song.Left[end - 1]), MathF.Abs(song.Right[end - 1])) < softest) end--;
        return end;
    }

    public static Wave FinishLoop(Wave mix)
    {
        // The loop is processed twice in a row, and only the second pass is kept. So filters, compressor and limiter are in the same state at its
        // beginning as at its end, and the repetition can't be heard.
        var twice = new Wave(mix.Length * 2).Add(mix).Add(mix, 1, mix.Length);
        Balance(twice);
        Polish(twice, MenuLoudness);
        return twice.Cut(mix.Length, mix.Length);
    }

    /// <summary>Changes the level of each octave towards that of typical pop music, by a few decibels at most.</summary>
    private static void Balance(Wave mix)
    {
        Filter.HighPass(28).Apply(mix);
        var heard = Spectrum.Of(mix);
        for (var i = 1; i < Spectrum.Octaves.Length; i++)
        {
            var correction = Math.Clamp((Spectrum.Pop[i] - heard[i]) * 0.7, -LargestCorrection, LargestCorrection);
            Filter.Bell(Spectrum.Octaves[i], correction, 1.2).Apply(mix);
        }
    }

    private static void Polish(Wave mix, double loudness)
    {
        mix.Scale(Decibels.ToGain(loudness - Loudness.Of(mix)));
        new Compressor(loudness + 5, 2) { Attack = 0.02, Release = 0.18 }.Apply(mix);
        // The limiter makes the sound a little quieter, so loudness is corrected and limited a second time.
        for (var round = 0; round < 2; round++)
        {
            mix.Scale(Decibels.ToGain(loudness - Loudness.Of(mix)));
            new Limiter(Ceiling).Apply(mix);
        }
    }
}
