using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// A thread with a connection of its own to the graphics card, which shares all textures with the window's. A driver may take a tenth of a
/// second to make room for a large texture, and the frames go on meanwhile.
/// </summary>
internal sealed class TextureHelper : IDisposable
{
    private readonly BlockingCollection<Texture> waiting = [];
    private readonly ConcurrentQueue<(Texture Texture, uint Handle)> sent = [];
    private readonly Thread thread;

    /// <param name="connect">Makes the connection that of the calling thread; false when that is impossible.</param>
    public TextureHelper(Func<GL?> connect)
    {
        thread = new(() => Run(connect())) { Name = "Textures", IsBackground = true };
        thread.Start();
    }

    public void Send(Texture texture) => waiting.Add(texture);

    /// <summary>Gives the device what has arrived, and tells how many that were.</summary>
    public int TakeSent(GraphicsDevice device)
    {
        var count = 0;
        for (; sent.TryDequeue(out var arrived); count++)
            if (arrived.Handle != 0) device.Adopt(arrived.Texture, arrived.Handle);
        return count;
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
    }

    private void Run(GL? gl)
    {
        foreach (var texture in waiting.GetConsumingEnumerable())
        {
            uint handle = 0;
            // Without pixels it has been drawn already, or is disposed.
            if (gl is not null && texture.Pixels is { } pixels)
            {
                handle = GraphicsDevice.Store(gl, texture, pixels, texture.HalvedPixels);
                gl.Finish();
            }
            sent.Enqueue((texture, handle));
        }
    }
}
