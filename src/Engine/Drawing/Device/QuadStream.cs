using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>Collects the corners of quads and sends them to the graphics card, many in one call.</summary>
internal sealed unsafe class QuadStream<T> where T : unmanaged
{
    private readonly GL gl;
    private readonly uint layout;
    private readonly uint buffer;
    private readonly T[] vertices = GC.AllocateUninitializedArray<T>(Batch.MostQuads * 4, pinned: true);

    public QuadStream(GL gl, uint indices, ReadOnlySpan<VertexPart> parts)
    {
        this.gl = gl;
        layout = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        var offset = 0;
        for (uint i = 0; i < parts.Length; i++)
        {
            var part = parts[(int)i];
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(i, part.Count, part.Type, part.IsShare, (uint)sizeof(T), (void*)offset);
            offset += part.Bytes;
        }
    }

    public int Count { get; private set; }

    public bool HasRoom(int quads) => Count + quads <= Batch.MostQuads;

    public Span<T> Reserve(int quads)
    {
        var corners = vertices.AsSpan(Count * 4, quads * 4);
        Count += quads;
        return corners;
    }

    public void Draw()
    {
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        // A fresh store each time: the driver may still be reading the one before.
        fixed (T* first = vertices) gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(Count * 4 * sizeof(T)), first, BufferUsageARB.StreamDraw);
        gl.DrawElements(PrimitiveType.Triangles, (uint)Count * 6, DrawElementsType.UnsignedShort, null);
        Count = 0;
    }
}
