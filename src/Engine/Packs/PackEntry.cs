namespace Tivane.Engine;

/// <summary>Where a file lies in its pack.</summary>
internal readonly record struct PackEntry(long Start, long Length);
