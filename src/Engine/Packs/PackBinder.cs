using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>The open packs (archive files). Finds a file by its path in any of them. Files can be read on any thread.</summary>
public sealed class PackBinder : IDisposable
{
    private readonly Lock gate = new();
    private readonly Dictionary<uint, Pack> packs = [];
    private uint lastId;

    /// <summary>Reads a whole file and checks that it is an undamaged pack.</summary>
    public static bool IsWhole(string file) => Checksum.Check(file, PackWriter.Mark) is not null;

    /// <summary>
    /// Opens a pack on a background thread, so that its files can be read. The job's result is the id for <see cref="Unbind"/>; it fails if the file
    /// is no valid pack.
    /// </summary>
    public Job<uint> Bind(string file) => Game.Jobs.Run(() =>
    {
        var pack = Pack.Open(file);
        lock (gate)
        {
            packs.Add(++lastId, pack);
            return lastId;
        }
    });

    /// <summary>Removes a pack. Streams that are already open can still be read to their end.</summary>
    public void Unbind(uint id)
    {
        Pack? pack;
        lock (gate) packs.Remove(id, out pack);
        pack?.Release();
    }

    public bool Has(string path)
    {
        lock (gate) return packs.Values.Any(pack => pack.Has(path));
    }

    /// <summary>Opens a file as a stream, for large files that are read piece by piece, such as movies. The caller disposes the stream.</summary>
    public bool TryOpen(string path, [NotNullWhen(true)] out Stream? stream)
    {
        lock (gate)
        {
            stream = packs.Values.FirstOrDefault(pack => pack.Has(path))?.Read(path);
            return stream is not null;
        }
    }

    /// <exception cref="FileNotFoundException">No open pack contains this path.</exception>
    public byte[] Read(string path)
    {
        if (!TryOpen(path, out var stream)) throw new FileNotFoundException($"No open pack contains '{path}'.");
        using (stream)
        {
            var bytes = new byte[stream.Length];
            stream.ReadExactly(bytes);
            return bytes;
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            foreach (var pack in packs.Values) pack.Release();
            packs.Clear();
        }
    }
}
