namespace QIR.CORVANTE;

/// <summary>
/// The layers of an index file: a record's stream, which is packed and encrypted when there is a key. The record's class, its public fields
/// and their order are the format.
/// </summary>
public static class IndexFile
{
    public static byte[] Write<T>(T index, bool encryption, string encryptKey, string encryptIv, Func<byte[], byte[]>? compress) where T : class
    {
        var bytes = NrbfWriter.Write(index);
        return encryption ? EncryptHelper.Encrypt(compress?.Invoke(bytes) ?? bytes, encryptKey, encryptIv)! : bytes;
    }

    /// <exception cref="Exception">Any layer is damaged, or not this index's. Log it as a warning: the client can live without the file.</exception>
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

    /// <summary>An index ready for use. None when the file can't be read; the log says why.</summary>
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
