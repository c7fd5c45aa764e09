using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Collects the corners of quads and sends them to the graphics card in one draw call. The buffer on the card is written from start to end and then
/// from the start again: the data that gets overwritten is some frames old, so the card has normally finished reading it. A new buffer for each call
/// would cost an allocation in every frame.
/// </summary>
internal sealed unsafe class QuadStream<T> where T : unmanaged
{
    private const int Capacity = 2 * Batch.MostQuads;

    private readonly GL gl;
    private readonly uint layout;
    private readonly uint buffer;
    private readonly T[] vertices = GC.AllocateUninitializedArray<T>(Batch.MostQuads * 4, pinned: true);
    private int written;

    public QuadStream(GL gl, uint indices, ReadOnlySpan<VertexPart> parts)
    {
        this.gl = gl;
        layout = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(Capacity * 4 * sizeof(T)), null, BufferUsageARB.StreamDraw);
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

    /// <summary>Corners of the quads that have been added since the last draw call.</summary>
    public ReadOnlySpan<T> Collected => vertices.AsSpan(0, Count * 4);

    public bool HasSpace(int quads) => Count + quads <= Batch.MostQuads;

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
        if (written + Count > Capacity) written = 0;
        fixed (T* first = vertices) gl.BufferSubData(BufferTargetARB.ArrayBuffer, written * 4 * sizeof(T), (nuint)(Count * 4 * sizeof(T)), first);
        gl.DrawElementsBaseVertex(PrimitiveType.Triangles, (uint)Count * 6, DrawElementsType.UnsignedShort, null, written * 4);
        written += Count;
        Count = 0;
    }
}
