namespace Tivane.Engine;

/// <summary>The folders for this player's files.</summary>
public sealed class Storage
{
    public Storage(string folder)
    {
        Folder = Directory.CreateDirectory(Path.GetFullPath(folder)).FullName;
        CacheFolder = Directory.CreateDirectory(Path.Combine(Folder, "cache")).FullName;
    }

    /// <summary>Folder for files that must be kept.</summary>
    public string Folder { get; }

    /// <summary>Folder for files that can be downloaded again if they are deleted.</summary>
    public string CacheFolder { get; }

    /// <summary>
    /// Returns the full path of a file in a folder. Returns null if the name leads out of the folder, as a name from a server might ("../x").
    /// </summary>
    public static string? PathInside(string folder, string name)
    {
        var path = Path.GetFullPath(Path.Combine(folder, name));
        return path.StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path
            : null;
    }

    /// <summary>Writes a file by way of a temporary one. After a crash there is either the old or the new content, never a part of it.</summary>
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
            // If the disk is full, the incomplete temporary file would use up the last free space.
            File.Delete(next);
            throw;
        }
    }
}
