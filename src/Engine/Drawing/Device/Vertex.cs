using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>One corner of a quad.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    /// <summary>In clip space, so that quads of different objects and cameras go to the graphics card together.</summary>
    public Vector4 Position;

    /// <summary>In the texture, (0, 0) is its upper left corner and (1, 1) its lower right one.</summary>
    public Vector2 Uv;

    /// <summary>
    /// Multiplies the picture: see <see cref="Engine.Color.Premultiplied"/>. With its alpha set to 0 the quad adds light to what lies behind.
    /// </summary>
    public uint Color;
}
