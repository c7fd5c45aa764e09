using Tivane.Studio;
using Tivane.Studio.Listening;

namespace Tivane.ContentBuilder;

/// <summary>The music of stories lies under voices, so it is quieter than that of menus: no word is lost even where a tune is loudest.</summary>
public static class UnderVoices
{
    /// <summary>LUFS of a tune's loudest moments. Voices are spoken at -16.</summary>
    public const double Loudest = -24.5;

    /// <summary>The ear compares words with as much music, not with a single beat.</summary>
    private const double MomentSeconds = 3;

    public static void Lower(Wave tune) => tune.Scale(Decibels.ToGain(Loudest - LoudestMoment(tune)));

    public static double LoudestMoment(Wave wave)
    {
        var power = Loudness.Course(wave).Select(static loudness => Math.Pow(10, loudness / 10)).ToArray();
        var count = Math.Min(power.Length, (int)(MomentSeconds * 10));
        return 10 * Math.Log10(Enumerable.Range(0, power.Length - count + 1).Max(first => power.AsSpan(first, count).ToArray().Average()));
    }
}
