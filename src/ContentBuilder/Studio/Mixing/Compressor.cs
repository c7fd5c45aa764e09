namespace Tivane.Studio.Mixing;

/// <summary>Makes loud passages quieter. It works above the threshold, which is given in decibels relative to full level (0 dB).</summary>
public sealed record Compressor(double Threshold, double Ratio)
{
    /// <summary>Number of samples after which the volume is calculated again.</summary>
    private const int Step = 16;

    public double Attack { get; init; } = 0.008;
    public double Release { get; init; } = 0.12;

    public void Apply(Wave wave)
    {
        float attack = Pace(Attack), release = Pace(Release);
        float level = 0, gain = 1;
        for (var start = 0; start < wave.Length; start += Step)
        {
            var end = Math.Min(start + Step, wave.Length);
            var loudest = 0f;
            for (var i = start; i < end; i++) loudest = Math.Max(loudest, Math.Max(Math.Abs(wave.Left[i]), Math.Abs(wave.Right[i])));
            level += (loudest - level) * (loudest > level ? attack : release);
            var over = Decibels.FromGain(level) - Threshold;
            var target = over > 0 ? Decibels.ToGain(-over * (1 - 1 / Ratio)) : 1;
            var change = (target - gain) / Step;
            for (var i = start; i < end; i++)
            {
                gain += change;
                wave.Left[i] *= gain;
                wave.Right[i] *= gain;
            }
        }
    }

    private static float Pace(double seconds) => (float)(1 - Math.Exp(-Step / (seconds * Wave.Rate)));
}
