using Microsoft.Extensions.FileProviders;

namespace Tivane.SampleServer;

/// <summary>Simulates a slow connection to the clients, which all downloads share.</summary>
internal sealed class Connection(ServerClock clock)
{
    /// <summary>How much is sent at once, in seconds of sending. Short, so that several downloads take turns without long gaps.</summary>
    private const double Piece = 0.1;

    private readonly Lock queueing = new();

    /// <summary>When everything that was queued so far has been sent, by <see cref="ServerClock.Moment"/>.</summary>
    private double freeAt;

    /// <summary>Bytes per second. 0 for no limit.</summary>
    public double Rate { get; set; }

    /// <summary>Adds a file, or a piece of one, to those that are sent one after the other.</summary>
    /// <returns>Seconds until it has been sent.</returns>
    public double Queue(long bytes)
    {
        lock (queueing)
        {
            if (Rate is not (> 0 and var rate)) return 0;
            var now = clock.Moment;
            freeAt = Math.Max(freeAt, now) + bytes / rate;
            return freeAt - now;
        }
    }

    /// <summary>Sends the beginning of a file at the speed of the connection.</summary>
    public async Task Send(IFileInfo file, long length, Stream target, CancellationToken cancellation)
    {
        await using var source = file.CreateReadStream();
        while (length > 0)
        {
            var piece = new byte[Math.Min(length, Rate == 0 ? 1 << 16 : Math.Max(1, (int)(Rate * Piece)))];
            await source.ReadExactlyAsync(piece, cancellation);
            await Task.Delay(TimeSpan.FromSeconds(Queue(piece.Length)), cancellation);
            await target.WriteAsync(piece, cancellation);
            length -= piece.Length;
        }
    }
}
