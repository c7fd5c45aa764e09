using Tivane.Studio.Signals;

namespace Tivane.Studio.Mixing;

/// <summary>An echo that alternates between left and right, and loses low and high frequencies each time.</summary>
public sealed record Echo(double Seconds, double Feedback)
{
    /// <summary>Returns only the echoes, without the original sound.</summary>
    public Wave Apply(Wave dry)
    {
        var wet = new Wave(dry.Length);
        var delay = Wave.Samples(Seconds);
        Filter darkLeft = Filter.LowPass(3800), darkRight = Filter.LowPass(3800);
        Filter thinLeft = Filter.HighPass(350), thinRight = Filter.HighPass(350);
        for (var i = delay; i < dry.Length; i++)
        {
            var middle = (dry.Left[i - delay] + dry.Right[i - delay]) * 0.5f;
            wet.Left[i] = thinLeft.Next(darkLeft.Next(middle + wet.Right[i - delay] * (float)Feedback));
            wet.Right[i] = thinRight.Next(darkRight.Next(wet.Left[i - delay]));
        }
        return wet;
    }
}
