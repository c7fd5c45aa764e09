using Tivane.Studio.Listening;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Mixing;

/// <summary>Gives a finished mix the balance and loudness of a record.</summary>
public static class Mastering
{
    public const double SongLoudness = -14;

    /// <summary>Menu music stays below voices and effects.</summary>
    public const double MenuLoudness = -20;

    /// <summary>The show on stage lasts so much longer than the song.</summary>
    private const double SilenceAfterSong = 2;

    /// <summary>Nobody hears what is softer than this, in decibels below full level.</summary>
    private const double Inaudible = -60;
    private const double Ceiling = -1.5;
    private const double LargestCorrection = 4;

    public static Wave Finish(Wave mix, double fadeOut)
    {
        Balance(mix);
        Polish(mix, SongLoudness);
        return new Wave(mix.Length + Wave.Samples(SilenceAfterSong)).Add(mix.Soften(0, fadeOut));
    }

    /// <summary>The sample at which a song has died away.</summary>
    public static int FindEnd(Wave song)
    {
        var (end, softest) = (song.Length, (float)Decibels.ToGain(Inaudible));
        while (end > 0 && MathF.Max(MathF.Abs(song.Left[end - 1]), MathF.Abs(song.Right[end - 1])) < softest) end--;
        return end;
    }

    public static Wave FinishLoop(Wave mix)
    {
        // Played twice, of which the second time is kept: filters, compressor and limiter then enter the loop as they left it.
        var twice = new Wave(mix.Length * 2).Add(mix).Add(mix, 1, mix.Length);
        Balance(twice);
        Polish(twice, MenuLoudness);
        return twice.Cut(mix.Length, mix.Length);
    }

    /// <summary>Moves the spectrum towards that of mastered pop, octave by octave and never far.</summary>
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
        // Limiting takes a little loudness away; two rounds make up for it.
        for (var round = 0; round < 2; round++)
        {
            mix.Scale(Decibels.ToGain(loudness - Loudness.Of(mix)));
            new Limiter(Ceiling).Apply(mix);
        }
    }
}
