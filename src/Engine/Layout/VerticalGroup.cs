namespace Tivane.Engine;

/// <summary>Places children below one another, from top to bottom.</summary>
public sealed class VerticalGroup() : LineGroup(1);
