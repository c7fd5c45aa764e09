namespace Tivane.Studio.Voices;

/// <summary>The qualities by which a person's voice can be recognised.</summary>
/// <param name="Size">Factor for the frequencies of all resonances. Above 1, the voice is that of a smaller and younger person.</param>
public sealed record Throat(double Size)
{
    /// <summary>Strength of the breath that is heard in the voice.</summary>
    public double Breath { get; init; } = 0.06;

    /// <summary>Strength of the high overtones of the vocal cords, from 0 (soft) to 1 (bright).</summary>
    public double Ring { get; init; } = 0.75;
}
