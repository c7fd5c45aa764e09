namespace Tivane.Engine;

/// <summary>Shows what lies below only inside the object's rectangle, and lets it take touches only there.</summary>
public sealed class RectMask : Component;
