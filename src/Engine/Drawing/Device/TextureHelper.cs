using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// A thread with a connection of its own to the graphics card, which shares all textures with the window's. A driver may take a tenth of a
/// second to make room for a large texture, and the frames go on meanwhile.
/// </summary>
/// <param name="connect">Makes the connection that of the calling thread; none when that is impossible.</param>
/// <param name="disconnect">Gives it back, on the same thread.</param>
internal sealed class TextureHelper(Func<GL?> connect, Action disconnect) : IDisposable
{
    private readonly BlockingCollection<Texture> waiting = [];
    private readonly ConcurrentQueue<(Texture Texture, uint Handle)> sent = [];
    private Thread? thread;

    public void Send(Texture texture)
    {
        waiting.Add(texture);
        if (thread is not null) return;
        thread = new(Run) { Name = "Textures", IsBackground = true };
        thread.Start();
    }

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
        thread?.Join();
    }

    private void Run()
    {
        var gl = connect();
        foreach (var texture in waiting.GetConsumingEnumerable())
        {
            sent.Enqueue((texture, gl is null ? 0 : Store(gl, texture)));
        }
        disconnect();
    }

    /// <summary>0 for one that has been drawn already, or is disposed.</summary>
    private static uint Store(GL gl, Texture texture)
    {
        if (texture.Device is not null) return 0;
        try
        {
            using var again = texture.Pixels is null ? texture.Origin?.Invoke() : null;
            if ((texture.Pixels ?? again) is not { } pixels) return 0;
            var handle = GraphicsDevice.Store(gl, texture, pixels);
            gl.Finish();
            return handle;
        }
        // What can't be read any more is told by whoever draws it.
        catch (Exception exception) when (exception is ObjectDisposedException or IOException or InvalidDataException)
        {
            return 0;
        }
    }
}
