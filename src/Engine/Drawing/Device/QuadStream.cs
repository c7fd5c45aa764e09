using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Collects the corners of quads and sends them to the graphics card, many in one call. Its store there is written from end to end and then
/// anew, so that what the card may still be reading lies some frames behind; where it does not, the driver sees to that. A new store for each
/// call would have memory given back and fetched again in every frame.
/// </summary>
internal sealed unsafe class QuadStream<T> where T : unmanaged
{
    private const int Room = 2 * Batch.MostQuads;

    private readonly GL gl;
    private readonly uint layout;
    private readonly uint buffer;
    private readonly T[] vertices = GC.AllocateUninitializedArray<T>(Batch.MostQuads * 4, pinned: true);
    private int sent;

    public QuadStream(GL gl, uint indices, ReadOnlySpan<VertexPart> parts)
    {
        this.gl = gl;
        layout = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(Room * 4 * sizeof(T)), null, BufferUsageARB.StreamDraw);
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

    /// <summary>The corners that have not been drawn yet.</summary>
    public ReadOnlySpan<T> Waiting => vertices.AsSpan(0, Count * 4);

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
        if (sent + Count > Room) sent = 0;
        fixed (T* first = vertices) gl.BufferSubData(BufferTargetARB.ArrayBuffer, sent * 4 * sizeof(T), (nuint)(Count * 4 * sizeof(T)), first);
        gl.DrawElementsBaseVertex(PrimitiveType.Triangles, (uint)Count * 6, DrawElementsType.UnsignedShort, null, sent * 4);
        sent += Count;
        Count = 0;
    }
}
