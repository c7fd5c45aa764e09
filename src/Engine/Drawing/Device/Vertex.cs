using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>A corner of a quad, in the format that the graphics card gets.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    /// <summary>In clip space, so that quads of different objects can share a draw call.</summary>
    public Vector4 Position;

    /// <summary>Texture coordinates: (0, 0) is the upper left corner of the texture, (1, 1) the lower right one.</summary>
    public Vector2 Uv;

    /// <summary>
    /// Premultiplied colour that multiplies the picture: see <see cref="Engine.Color.Premultiplied"/>. With an alpha of 0, the picture is added to
    /// the background instead of covering it.
    /// </summary>
    public uint Color;
}
