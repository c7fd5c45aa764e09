namespace Tivane.Engine;

/// <summary>Position and size of a file inside its pack, in bytes.</summary>
internal readonly record struct PackEntry(long Start, long Length);
