namespace QIR.CORVANTE;

/// <summary>
/// Reads and writes the index files of packages and packs: a serialised record, which is compressed and encrypted if there is a key. The full names of
/// the record's classes, and the names and the order of their public fields, are part of the file format.
/// </summary>
public static class IndexFile
{
    public static byte[] Write<T>(T index, bool encryption, string encryptKey, string encryptIv, Func<byte[], byte[]>? compress) where T : class
    {
        var bytes = NrbfWriter.Write(index);
        return encryption ? EncryptHelper.Encrypt(compress?.Invoke(bytes) ?? bytes, encryptKey, encryptIv)! : bytes;
    }

    /// <exception cref="Exception">The file is damaged or contains another record.</exception>
    /// <param name="ignoresOtherMembers">
    /// Whether members of the stored record that the class T doesn't have are ignored. Otherwise they cause an exception.
    /// </param>
    public static T Read<T>(byte[] bytes, bool encryption, string encryptKey, string encryptIv, Func<byte[], byte[]>? decompress,
        bool ignoresOtherMembers = false)
        where T : class, new()
    {
        if (encryption)
        {
            bytes = EncryptHelper.Decrypt(bytes, encryptKey, encryptIv) ?? throw new InvalidDataException("The file is empty.");
            bytes = decompress?.Invoke(bytes) ?? bytes;
        }
        return NrbfReader.Read<T>(bytes, ignoresOtherMembers);
    }

    /// <summary>Reads an index file and prepares the index for use. Returns null if that fails; the log contains the reason.</summary>
    public static T? Open<T>(byte[] bytes, bool encryption, string encryptKey, string encryptIv, Func<byte[], byte[]>? decompress, Action<T> build, string name,
        bool ignoresOtherMembers = false)
        where T : class, new()
    {
        try
        {
            var index = Read<T>(bytes, encryption, encryptKey, encryptIv, decompress, ignoresOtherMembers);
            build(index);
            return index;
        }
        catch (Exception exception)
        {
            Game.Log.Warning($"The {name} can't be read: {exception.Message}");
            return null;
        }
    }
}
