namespace Tivane;

/// <summary>The upper part of the global menu.</summary>
public sealed class GlobalMenuHeader : Component;
