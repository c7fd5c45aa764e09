namespace Tivane.Engine;

/// <summary>Shows the objects below only inside this object's rectangle, and lets them take touches only there.</summary>
public sealed class RectMask : Component;
