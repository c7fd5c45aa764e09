namespace Tivane.Engine;

/// <summary>Where particles begin, around their object.</summary>
public enum ParticleShape
{
    Point,

    /// <summary>Anywhere in a circle.</summary>
    Circle,

    /// <summary>On the circle itself.</summary>
    Ring,

    Box,

    /// <summary>From left to right.</summary>
    Line,
}
