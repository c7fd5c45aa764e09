using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>The packs in use. What they hold is found by its path, whichever of them it is in. Any thread may read.</summary>
public sealed class PackBinder : IDisposable
{
    private readonly Lock gate = new();
    private readonly Dictionary<uint, Pack> packs = [];
    private uint lastId;

    /// <summary>Whether a file is a pack and as it was made. All of it is read.</summary>
    public static bool IsWhole(string file) => Checksum.Check(file, PackWriter.Mark) is not null;

    /// <summary>Makes a pack's files readable, beside the main thread. The job gives the id by which it is unbound, or fails.</summary>
    public Job<uint> Bind(string file) => Game.Jobs.Run(() =>
    {
        var pack = Pack.Open(file);
        lock (gate)
        {
            packs.Add(++lastId, pack);
            return lastId;
        }
    });

    /// <summary>What is being read out of it can be read to its end.</summary>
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

    /// <summary>A file for whoever reads it piece by piece, such as a movie. The caller closes it.</summary>
    public bool TryOpen(string path, [NotNullWhen(true)] out Stream? stream)
    {
        lock (gate)
        {
            stream = packs.Values.FirstOrDefault(pack => pack.Has(path))?.Read(path);
            return stream is not null;
        }
    }

    /// <exception cref="FileNotFoundException">No bound pack has it.</exception>
    public byte[] Read(string path)
    {
        if (!TryOpen(path, out var stream)) throw new FileNotFoundException($"No bound pack holds '{path}'.");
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
