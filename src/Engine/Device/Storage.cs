namespace Tivane.Engine;

/// <summary>Where this player's files lie.</summary>
public sealed class Storage
{
    public Storage(string folder)
    {
        Folder = Directory.CreateDirectory(Path.GetFullPath(folder)).FullName;
        CacheFolder = Directory.CreateDirectory(Path.Combine(Folder, "cache")).FullName;
    }

    /// <summary>Files that must last.</summary>
    public string Folder { get; }

    /// <summary>Files that can be fetched again.</summary>
    public string CacheFolder { get; }

    /// <summary>Where a file of this name lies in a folder. The name may come from a server: none when it leads out of the folder.</summary>
    public static string? PathInside(string folder, string name)
    {
        var path = Path.GetFullPath(Path.Combine(folder, name));
        return path.StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path
            : null;
    }

    /// <summary>Writes a file so that a crash leaves the old or the new one, never a part.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        var next = path + ".new";
        try
        {
            using (var stream = File.Create(next))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(next, path, overwrite: true);
        }
        catch
        {
            // On a full disk the half that was written would take the last room.
            File.Delete(next);
            throw;
        }
    }
}
