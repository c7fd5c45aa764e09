using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Uploads textures on a thread of its own, with a second OpenGL context that shares all textures with the window's. A driver may need a tenth of a
/// second for a large texture, which would delay a frame.
/// </summary>
/// <param name="connect">Makes the second context current on the calling thread; returns null if that fails.</param>
/// <param name="disconnect">Releases the context, on the same thread.</param>
internal sealed class TextureUploader(Func<GL?> connect, Action disconnect) : IDisposable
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

    /// <summary>Passes finished uploads to the device. Returns their number, including textures that needed no upload or failed.</summary>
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

    /// <summary>Uploads a texture and returns its OpenGL handle; 0 if the texture has been drawn or disposed already, or can't be read.</summary>
    private static uint Store(GL gl, Texture texture)
    {
        if (texture.Device is not null) return 0;
        try
        {
            using var fromFile = texture.Pixels is null ? texture.Origin?.Invoke() : null;
            if ((texture.Pixels ?? fromFile) is not { } pixels) return 0;
            var handle = GraphicsDevice.Store(gl, texture, pixels);
            // The window's context may use the texture only when the graphics card has received all pixels.
            gl.Finish();
            // As long as the texture is bound here, deleting it in the window's context doesn't free its memory.
            gl.BindTexture(TextureTarget.Texture2D, 0);
            return handle;
        }
        // No error here: if the texture is ever drawn, reading it fails again and is reported then.
        catch (Exception exception) when (exception is ObjectDisposedException or IOException or InvalidDataException)
        {
            return 0;
        }
    }
}
