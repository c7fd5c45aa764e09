using Tivane.Studio.Signals;

namespace Tivane.Studio.Listening;

/// <summary>Measures how loud a sound is for the human ear, in LUFS as defined in the standard ITU-R BS.1770.</summary>
public static class Loudness
{
    public const double Silence = -70;
    private const double BlockSeconds = 0.4;
    private const double HopSeconds = 0.1;
    private const double RelativeGate = 10;
    private const double Offset = -0.691;

    public static double Of(Wave wave)
    {
        var blocks = Blocks(wave);
        var heard = blocks.Where(power => ToLufs(power) > Silence).ToArray();
        if (heard.Length == 0) return Silence;
        var gate = ToLufs(heard.Average()) - RelativeGate;
        return ToLufs(heard.Where(power => ToLufs(power) > gate).Average());
    }

    /// <summary>Returns the loudness at each tenth of a second, measured over 0.4 s.</summary>
    public static double[] Course(Wave wave) => [.. Blocks(wave).Select(ToLufs)];

    private static double ToLufs(double power) => Offset + 10 * Math.Log10(power + 1e-12);

    private static double[] Blocks(Wave wave)
    {
        int hop = Wave.Samples(HopSeconds), perBlock = (int)Math.Round(BlockSeconds / HopSeconds);
        var (left, right) = HopPowers(wave, hop);
        if (left.Length == 0) return [];
        var count = Math.Max(1, left.Length - perBlock + 1);
        return [.. Enumerable.Range(0, count)
            .Select(i => Enumerable.Range(i, Math.Min(perBlock, left.Length - i)).Average(hopIndex => left[hopIndex] + right[hopIndex]))];
    }

    private static (double[] Left, double[] Right) HopPowers(Wave wave, int hop)
    {
        // Two filters imitate human hearing, as the standard demands: the head makes high frequencies louder, and the ear hardly hears the lowest
        // ones.
        Filter leftHead = Filter.HighShelf(1681.97, 4), leftEar = Filter.HighPass(38.14, 0.5);
        var (rightHead, rightEar) = (leftHead, leftEar);
        var (left, right) = (new double[(wave.Length + hop - 1) / hop], new double[(wave.Length + hop - 1) / hop]);
        for (var at = 0; at < left.Length; at++)
        {
            var count = Math.Min(hop, wave.Length - at * hop);
            Span<float> ofLeft = wave.Left.AsSpan(at * hop, count), ofRight = wave.Right.AsSpan(at * hop, count);
            var (leftPower, rightPower) = (0.0, 0.0);
            for (var i = 0; i < ofLeft.Length; i++)
            {
                var (first, second) = (leftEar.Next(leftHead.Next(ofLeft[i])), rightEar.Next(rightHead.Next(ofRight[i])));
                leftPower += first * first / hop;
                rightPower += second * second / hop;
            }
            (left[at], right[at]) = (leftPower, rightPower);
        }
        return (left, right);
    }
}
