using System.Numerics;

namespace Tivane.Engine;

/// <summary>What a graphic draws with: its place on the screen and what lies above it in the tree.</summary>
public sealed class Painter
{
    /// <summary>From the space of the object that is being drawn to the graphics card's clip space.</summary>
    public Matrix4x4 ToClip { get; internal set; }

    /// <summary>The alpha of all groups above, multiplied.</summary>
    public float Alpha { get; internal set; } = 1;
}
