namespace Tivane.Engine;

/// <summary>A key that went down or up.</summary>
/// <param name="Key">Which one.</param>
/// <param name="IsDown">Whether it is held from then on.</param>
/// <param name="Time">When that happened, compared with <see cref="Engine.Time.RealMoment"/>.</param>
public readonly record struct KeyMove(KeyCode Key, bool IsDown, double Time);
