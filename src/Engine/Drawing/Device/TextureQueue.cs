using System.Collections.Concurrent;

namespace Tivane.Engine;

/// <summary>
/// Loaded textures that have not been uploaded yet. A background thread uploads them, so that large ones don't delay a frame. A texture that is drawn
/// before that is uploaded at once.
/// </summary>
internal sealed class TextureQueue
{
    private readonly ConcurrentQueue<Texture> waiting = [];
    private int added;
    private int sent;

    /// <summary>Number of textures that have been added since the start.</summary>
    public int Count => Volatile.Read(ref added);

    /// <summary>Adds a texture to upload. Can be called from any thread.</summary>
    public void Add(Texture texture)
    {
        waiting.Enqueue(texture);
        Interlocked.Increment(ref added);
    }

    /// <summary>
    /// Whether the first <paramref name="count"/> textures that were added are uploaded, or left to be uploaded when they are drawn. Always true with
    /// a manual clock: such a run must show the same frames every time, so it can't wait for another thread.
    /// </summary>
    public bool HasSent(int count) => sent >= count || Game.Time.Source is ManualClock;

    /// <summary>Passes the added textures to the background thread, and receives those that it has uploaded. Called once a frame.</summary>
    /// <param name="device">Null if nothing is drawn in this run.</param>
    public void Send(GraphicsDevice? device)
    {
        var uploader = Game.Time.Source is ManualClock ? null : device?.Uploader;
        while (waiting.TryDequeue(out var texture))
            if (uploader is null) sent++;
            else uploader.Send(texture);
        sent += uploader?.TakeSent(device!) ?? 0;
    }
}
