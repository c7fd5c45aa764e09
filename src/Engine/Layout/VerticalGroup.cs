namespace Tivane.Engine;

/// <summary>Places children below one another.</summary>
public sealed class VerticalGroup() : LineGroup(1);
