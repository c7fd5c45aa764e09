namespace Tivane.Engine;

/// <summary>Several particles at one moment of a round.</summary>
/// <param name="Time">In seconds from the beginning of the round.</param>
/// <param name="Count">How many.</param>
public readonly record struct ParticleBurst(float Time, int Count);
