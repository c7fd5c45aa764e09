namespace Tivane.Studio.Voices;

/// <summary>What makes a voice that of one person.</summary>
/// <param name="Size">Scales all resonances: above 1 is a smaller, younger head.</param>
public sealed record Throat(double Size)
{
    public double Breath { get; init; } = 0.06;

    /// <summary>How much of the high overtones the vocal cords give, from 0 (soft) to 1 (ringing).</summary>
    public double Ring { get; init; } = 0.75;
}
