using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Collects the corners of quads and sends them to the graphics card in one draw call. The buffer on the card is written from start to end and then
/// from the start again: the data that gets overwritten is some frames old, so the card has normally finished reading it. A new buffer for each call
/// would cost an allocation in every frame.
/// </summary>
internal sealed unsafe class QuadStream<T> where T : unmanaged
{
    /// <summary>
    /// Number of quads that can be collected at first. Few screens have more in one draw call, and without a graphics card the buffer on the card is
    /// main memory, too.
    /// </summary>
    private const int FirstSpace = 2048;

    private readonly GL gl;
    private readonly uint vertexArray;
    private readonly uint buffer;
    private T[] vertices = Allocate(FirstSpace);

    /// <summary>Number of quads for which the buffer on the card has space: four times as many as can be collected.</summary>
    private int capacity;

    /// <summary>Number of quads in the buffer that have been sent since it was last written from its start.</summary>
    private int written;

    /// <param name="indices">The index buffer, which divides each quad into two triangles.</param>
    /// <param name="parts">The fields of a vertex, in their order in memory. The shader's inputs have the same order.</param>
    public QuadStream(GL gl, uint indices, ReadOnlySpan<VertexPart> parts)
    {
        this.gl = gl;
        vertexArray = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        var offset = 0;
        for (uint i = 0; i < parts.Length; i++)
        {
            var part = parts[(int)i];
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(i, part.Count, part.Type, part.IsNormalized, (uint)sizeof(T), (void*)offset);
            offset += part.Bytes;
        }
    }

    public int Count { get; private set; }

    /// <summary>Corners of the quads that have been added since the last draw call.</summary>
    public ReadOnlySpan<T> Collected => vertices.AsSpan(0, Count * 4);

    public bool HasSpace(int quads) => Count + quads <= Batch.MostQuads;

    public Span<T> Reserve(int quads)
    {
        if ((Count + quads) * 4 > vertices.Length) Grow(Count + quads);
        var corners = vertices.AsSpan(Count * 4, quads * 4);
        Count += quads;
        return corners;
    }

    public void Draw()
    {
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        if (capacity < vertices.Length)
        {
            (capacity, written) = (vertices.Length, 0);
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(capacity * 4 * sizeof(T)), null, BufferUsageARB.StreamDraw);
        }
        if (written + Count > capacity) written = 0;
        fixed (T* first = vertices) gl.BufferSubData(BufferTargetARB.ArrayBuffer, written * 4 * sizeof(T), (nuint)(Count * 4 * sizeof(T)), first);
        gl.DrawElementsBaseVertex(PrimitiveType.Triangles, (uint)Count * 6, DrawElementsType.UnsignedShort, null, written * 4);
        written += Count;
        Count = 0;
    }

    private static T[] Allocate(int quads) => GC.AllocateUninitializedArray<T>(quads * 4, pinned: true);

    private void Grow(int quads)
    {
        var larger = Allocate(Math.Min(Math.Max(quads, vertices.Length / 2), Batch.MostQuads));
        Collected.CopyTo(larger);
        vertices = larger;
    }
}
