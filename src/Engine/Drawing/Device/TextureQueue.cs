using System.Collections.Concurrent;

namespace Tivane.Engine;

/// <summary>
/// Textures that have been loaded and not been drawn yet. The window's helper takes them to the graphics card, so that no frame waits for a
/// large one; what is drawn before its turn goes at once.
/// </summary>
internal sealed class TextureQueue
{
    private readonly ConcurrentQueue<Texture> waiting = [];
    private int added;
    private int sent;

    /// <summary>How many there have been so far.</summary>
    public int Count => Volatile.Read(ref added);

    /// <summary>Any thread may add one.</summary>
    public void Add(Texture texture)
    {
        waiting.Enqueue(texture);
        Interlocked.Increment(ref added);
    }

    /// <summary>Whether the first so many are there. A clock that is moved by hand has to see the same frames every time, and waits for none.</summary>
    public bool HasSent(int count) => sent >= count || Game.Time.Source is ManualClock;

    /// <param name="device">None where nothing is drawn.</param>
    public void Send(GraphicsDevice? device)
    {
        var helper = Game.Time.Source is ManualClock ? null : device?.Helper;
        while (waiting.TryDequeue(out var texture))
            if (helper is null) sent++;
            else helper.Send(texture);
        sent += helper?.TakeSent(device!) ?? 0;
    }
}
