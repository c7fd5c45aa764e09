namespace Tivane.Engine;

/// <summary>A number of particles that a <see cref="ParticleSystem"/> creates at the same moment, once in each of its cycles.</summary>
/// <param name="Time">In seconds from the beginning of the cycle.</param>
public readonly record struct ParticleBurst(float Time, int Count);
