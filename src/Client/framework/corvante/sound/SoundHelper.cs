using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Fades sounds in and out, and converts between decibels and volumes from 0 to 1.</summary>
public static class SoundHelper
{
    public static readonly float MinDecibel = -80;
    public static readonly float MaxDecibel = 0;
    public static readonly float MinVolume = 0;
    public static readonly float MaxVolume = 1;

    public static float VolumeByDecibel(float decibel) => MathF.Pow(10, decibel / 20);

    public static float DecibelByVolume(float volume) => volume <= MinVolume ? MinDecibel : 20 * MathF.Log10(volume);

    public static IEnumerator FadeInCoroutine(SoundPlayer player, float sec)
    {
        for (var start = Game.Time.Now; player.Exists() && player.Volume < MaxVolume;)
        {
            player.Volume = Passed(start, sec);
            yield return null;
        }
    }

    public static IEnumerator FadeOutCoroutine(SoundPlayer player, float sec)
    {
        for (var start = Game.Time.Now; player.Exists() && player.Volume > MinVolume;)
        {
            player.Volume = MaxVolume - Passed(start, sec);
            yield return null;
        }
    }

    /// <summary>The completed part of a fade, from 0 to 1. A fade without length is complete at once.</summary>
    private static float Passed(double start, float sec) => sec <= 0 ? 1 : Math.Clamp((float)(Game.Time.Now - start) / sec, 0, 1);
}
