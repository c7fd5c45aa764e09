namespace Tivane.Engine;

/// <summary>Places children side by side, from left to right.</summary>
public sealed class HorizontalGroup() : LineGroup(0);
