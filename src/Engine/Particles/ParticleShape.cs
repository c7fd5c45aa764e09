namespace Tivane.Engine;

/// <summary>The area around their object in which new particles appear.</summary>
public enum ParticleShape
{
    Point,

    /// <summary>Particles appear anywhere inside a circle.</summary>
    Circle,

    /// <summary>Particles appear only on the edge of a circle.</summary>
    Ring,

    Box,

    /// <summary>Particles appear on a horizontal line.</summary>
    Line,
}
