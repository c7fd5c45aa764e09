using System.Buffers.Binary;
using System.Text;
using K4os.Compression.LZ4;
using Microsoft.Win32.SafeHandles;

namespace Tivane.Engine;

/// <summary>
/// A file that contains several assets. (Sounds and movies are in packs instead, see <see cref="PackBinder"/>.) Opening it reads only the list of
/// assets; each asset is read on request. Format: magic number, checksum of everything after it, length of the list, list, assets.
/// </summary>
public sealed class AssetPackage : IAssetSource, IDisposable
{
    private const int HeaderLength = Checksum.End + 4;

    /// <summary>Bytes. A file that declares a longer list is considered damaged.</summary>
    private const int LongestList = 16 << 20;

    private readonly SafeFileHandle file;
    private readonly Dictionary<string, Place> places;

    private AssetPackage(string path, SafeFileHandle file, Dictionary<string, Place> places) => (File, this.file, this.places) = (path, file, places);

    /// <summary>Path of the package file.</summary>
    public string File { get; }

    /// <summary>Magic number of the format. The last byte is the version.</summary>
    private static ReadOnlySpan<byte> Mark => "PPG\u0001"u8;

    public IEnumerable<string> Paths => places.Keys;

    public bool Has(string path) => places.ContainsKey(path);

    public byte[] Read(string path)
    {
        var place = places[path];
        var stored = GC.AllocateUninitializedArray<byte>(place.Stored);
        Fill(file, stored, place.Offset);
        if (place.Stored == place.Length) return stored;
        var bytes = GC.AllocateUninitializedArray<byte>(place.Length);
        return LZ4Codec.Decode(stored, bytes) == place.Length ? bytes : throw Damaged(File);
    }

    public void Dispose() => file.Dispose();

    /// <summary>Returns the content of a package file. The same assets always give the same bytes.</summary>
    public static byte[] Write(IEnumerable<(string Path, byte[] Bytes)> assets)
    {
        using var list = new MemoryStream();
        using var writer = new BinaryWriter(list, Encoding.UTF8);
        using var data = new MemoryStream();
        foreach (var (path, bytes) in assets)
        {
            var packed = new byte[bytes.Length];
            // Images are compressed already. Assets that LZ4 makes less than 10 % smaller are stored uncompressed, which saves decompressing them.
            var length = bytes.Length > 0 ? LZ4Codec.Encode(bytes, packed) : 0;
            var stored = length > 0 && length < bytes.Length * 0.9 ? packed.AsSpan(0, length) : bytes;
            writer.Write(path);
            writer.Write((long)data.Length);
            writer.Write(stored.Length);
            writer.Write(bytes.Length);
            data.Write(stored);
        }
        var file = new byte[HeaderLength + list.Length + data.Length];
        Mark.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(Checksum.End), (int)list.Length);
        list.GetBuffer().AsSpan(0, (int)list.Length).CopyTo(file.AsSpan(HeaderLength));
        data.GetBuffer().AsSpan(0, (int)data.Length).CopyTo(file.AsSpan(HeaderLength + (int)list.Length));
        Checksum.Write(file);
        return file;
    }

    /// <summary>Returns the checksum stored in the bytes of a package file.</summary>
    public static UInt128 HashOf(ReadOnlySpan<byte> package) => Checksum.Read(package);

    /// <exception cref="InvalidDataException">The file is not a package, or is damaged.</exception>
    public static AssetPackage Open(string path)
    {
        // Allows other code to replace or delete the file while it is open. The open handle can still read the old content.
        var file = System.IO.File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            return new(path, file, ReadList(path, file));
        }
        catch (Exception exception)
        {
            file.Dispose();
            // Reading a damaged list can cause any of these exceptions, for example for a text that is too long or two assets with the same path.
            if (exception is EndOfStreamException or FormatException or ArgumentException) throw Damaged(path);
            throw;
        }
    }

    /// <summary>Reads the whole file and compares it with its stored checksum. Returns the checksum, or throws if the file is damaged.</summary>
    public static UInt128 Check(string path) => Checksum.Check(path, Mark) ?? throw Damaged(path);

    private static Dictionary<string, Place> ReadList(string path, SafeFileHandle file)
    {
        var length = RandomAccess.GetLength(file);
        if (length < HeaderLength) throw Damaged(path);
        var header = new byte[HeaderLength];
        Fill(file, header, 0);
        var listLength = BinaryPrimitives.ReadInt32LittleEndian(header.AsSpan(Checksum.End));
        if (!header.AsSpan().StartsWith(Mark) || listLength < 0 || listLength > Math.Min(LongestList, length - HeaderLength)) throw Damaged(path);
        var list = new byte[listLength];
        Fill(file, list, HeaderLength);
        var begin = HeaderLength + listLength;
        var places = new Dictionary<string, Place>();
        using var reader = new BinaryReader(new MemoryStream(list), Encoding.UTF8);
        while (reader.BaseStream.Position < listLength)
        {
            var (name, place) = (reader.ReadString(), new Place(begin + reader.ReadInt64(), reader.ReadInt32(), reader.ReadInt32()));
            // An asset with more than 255 times its stored size is impossible, because LZ4 can't compress more than that.
            if (place.Offset < begin || place.Stored < 0 || place.Offset + place.Stored > length || place.Length < place.Stored
                || place.Length > place.Stored * 255L) throw Damaged(path);
            places.Add(name, place);
        }
        return places;
    }

    private static void Fill(SafeFileHandle file, Span<byte> bytes, long offset)
    {
        while (bytes.Length > 0)
        {
            var count = RandomAccess.Read(file, bytes, offset);
            if (count == 0) throw new EndOfStreamException("The package file is incomplete.");
            bytes = bytes[count..];
            offset += count;
        }
    }

    private static InvalidDataException Damaged(string path) => new($"The package '{path}' is damaged.");

    /// <summary>Where an asset is in the package file. All values are in bytes.</summary>
    /// <param name="Stored">Size in the file. Less than <paramref name="Length"/> if the asset is compressed.</param>
    private readonly record struct Place(long Offset, int Stored, int Length);
}
