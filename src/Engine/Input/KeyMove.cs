namespace Tivane.Engine;

/// <summary>A key that was pressed or released.</summary>
/// <param name="IsDown">True if the key was pressed, false if it was released.</param>
/// <param name="Time">When that happened, on the scale of <see cref="Engine.Time.RealMoment"/>.</param>
public readonly record struct KeyMove(KeyCode Key, bool IsDown, double Time);
