using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>One input of a vertex shader: its data type and how many bytes it takes in a vertex.</summary>
/// <param name="Count">Number of components: 4 for a colour.</param>
/// <param name="IsNormalized">Whether the shader reads whole numbers as shares of their highest value, from 0 to 1.</param>
internal readonly record struct VertexPart(int Count, VertexAttribPointerType Type, bool IsNormalized, int Bytes)
{
    /// <summary>Four bytes that the shader reads as numbers from 0 to 1.</summary>
    public static readonly VertexPart Color = new(4, VertexAttribPointerType.UnsignedByte, true, 4);

    /// <summary>Bytes that the shader reads as whole numbers from 0 to 255.</summary>
    public static VertexPart Small(int count) => new(count, VertexAttribPointerType.UnsignedByte, false, count);

    public static VertexPart SmallSigned(int count) => new(count, VertexAttribPointerType.Byte, false, count);

    public static VertexPart Floats(int count) => new(count, VertexAttribPointerType.Float, false, count * sizeof(float));
}
