using Tivane.Studio;
using Tivane.Studio.Effects;
using Tivane.Studio.Listening;

namespace Tivane.ContentBuilder;

internal static class EffectCheck
{
    /// <summary>Prints a sound effect's length, peak, loudness and onset: the time in milliseconds until it reaches half of its peak.</summary>
    public static void Run(Effect effect, Wave wave)
    {
        var peak = wave.FindPeak();
        var onset = Array.FindIndex(wave.Left, value => Math.Abs(value) > peak / 2) * 1000.0 / Wave.Rate;
        Console.WriteLine($"{effect.Id} {effect.Name,-14} {wave.Seconds:0.00} s, peak {Decibels.FromGain(peak):0.0} dB, {Loudness.Course(wave).Max():0.0} LUFS, onset {onset:0.0} ms");
    }
}
