using Tivane.Studio;
using Tivane.Studio.Listening;

namespace Tivane.ContentBuilder;

/// <summary>
/// Lowers the volume of music that plays under the voices of a story, so that each word can be understood even at the music's loudest moment.
/// </summary>
public static class UnderVoices
{
    /// <summary>Loudness in LUFS to which the loudest moment of the music is lowered. Voices have -16.</summary>
    public const double Loudest = -24.5;

    /// <summary>
    /// The loudest moment of the music is measured over this many seconds. A single loud beat doesn't hide a word, but some seconds of loud music do.
    /// </summary>
    private const double MomentSeconds = 3;

    public static void Lower(Wave tune) => tune.Scale(Decibels.ToGain(Loudest - LoudestMoment(tune)));

    public static double LoudestMoment(Wave wave)
    {
        var power = Loudness.Course(wave).Select(static loudness => Math.Pow(10, loudness / 10)).ToArray();
        var count = Math.Min(power.Length, (int)(MomentSeconds * 10));
        return 10 * Math.Log10(Enumerable.Range(0, power.Length - count + 1).Max(first => power.AsSpan(first, count).ToArray().Average()));
    }
}
