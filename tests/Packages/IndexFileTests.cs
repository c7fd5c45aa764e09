/*
 * Checks how package indexes are turned into bytes and back, with and without encryption, and that
 * damaged files are refused with null. Further tests cover joining indexes, comparing versions,
 * LZ4 wrapping and the encryption helper. The constructor puts the LZ4 handlers into static
 * members of AssetIndex and takes them out at the end, so the tests here share that state with any
 * other user of the class. IndexBytes builds files by hand in chained calls, as input for the
 * reader or as the expected output of the writer.
 */
using System.Security.Cryptography;
using System.Text;
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;

namespace Tivane.Tests.Packages;

public sealed class IndexFileTests : GameTest
{
    /// <summary>
    /// Key has 32 characters; Key[..16] gives the shorter key size that the helper accepts as well.
    /// Iv has the length of one 16-byte cipher block.
    /// </summary>
    private const string Key = "0123456789abcdef0123456789abcdef", Iv = "fedcba9876543210";

    public IndexFileTests()
    {
        (AssetIndex.CompressHandler, AssetIndex.DecompressHandler) = (Lz4Wrap.Wrap, Lz4Wrap.Unwrap);
        AtEnd(static () => (AssetIndex.CompressHandler, AssetIndex.DecompressHandler) = (null, null));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_package_index_reads_back_as_it_was_written(bool encryption)
    {
        var index = new AssetIndex
        {
            Version = "1.10",
            List =
            [
                new()
                {
                    Name = "home",
                    FileName = "home_1",
                    Hash = 0xabc,
                    AssetPaths = ["Assets/a.png", "Assets/b.png"],
                    Dependencies = ["common"],
                    FileSize = 5_000_000_000,
                },
                new() { Name = "common", Variant = "hd", AssetPaths = ["Assets/c.png"] },
            ],
        };
        var read = AssetIndex.ConvertByByte(AssetIndex.ConvertToByte(index, encryption, Key, Iv)!, encryption, Key, Iv)!;
        Assert.Equal("1.10", read.Version);
        Assert.Equivalent(index.List, read.List, strict: true);
        // A package is found by its name, or by name and variant joined with a dot. Reading has
        // filled both lookup tables itself, and they share the objects of List.
        Assert.Equal(["home", "common.hd"], read.Index.Keys);
        Assert.Same(read.List[1], read.FileIndex["Assets/c.png"]);
        Assert.Equal((UInt128)0xabc, read.List[0].Hash);
    }

    /// <summary>
    /// The bytes are put together by hand from the description of the format, as another program might write them: arrays before the objects that
    /// refer to them, nulls, and texts that are used twice.
    /// </summary>
    [Fact]
    public void A_package_index_written_by_another_program_can_be_read()
    {
        const string index = "QIR.CORVANTE.AssetBundleBuilder.AssetIndex";
        // Objects have numbers, and Byte(9) with a number refers to one. The first package has
        // text 23 as Name, the same text by reference as FileName, two nulls (Byte(10)), array 50
        // from above as AssetPaths, another null, and the size 77. The second package refers to
        // array 51, which comes only after it and whose single item is text 23 again.
        var file = new IndexBytes()
            .Byte(0).Int(1).Int(-1).Int(1).Int(0) // the file's header
            .Byte(12).Int(7).Text("Builder, Version=1.0.0.0") // the library that contains the classes
            .Byte(5).Int(1).Text(index).Int(2).Text("Version").Text("List").Byte(1).Byte(4).Text(index + "+Manifest[]").Int(7).Int(7)
            .Byte(6).Int(20).Text("2.0.1") // the field Version
            .Byte(9).Int(30) // the field List
            .Byte(17).Int(50).Int(2).Byte(6).Int(21).Text("Assets/x.png").Byte(6).Int(22).Text("Assets/y.scene")
            .Byte(7).Int(30).Byte(0).Int(1).Int(2).Byte(4).Text(index + "+Manifest").Int(7).Byte(9).Int(40).Byte(9).Int(41)
            .Byte(5).Int(40).Text(index + "+Manifest").Int(7)
            .Text("Name").Text("FileName").Text("HashString").Text("Variant").Text("AssetPaths").Text("Dependencies").Text("FileSize")
            .Byte(1).Byte(1).Byte(1).Byte(1).Byte(6).Byte(6).Byte(0).Byte(9).Int(7)
            .Byte(6).Int(23).Text("title").Byte(9).Int(23).Byte(10).Byte(10).Byte(9).Int(50).Byte(10).Long(77)
            .Byte(1).Int(41).Int(40) // the second package, with the same fields as the first one (object 40)
            .Byte(6).Int(24).Text("sky").Byte(9).Int(24).Byte(6).Int(25).Text(new string('0', 31) + "9").Byte(10).Byte(10).Byte(9).Int(51).Long(-1)
            .Byte(17).Int(51).Int(1).Byte(9).Int(23)
            .Byte(11).Bytes;
        var read = AssetIndex.ConvertByByte(file, false, "", "")!;
        Assert.Equal("2.0.1", read.Version);
        var first = read.List[0];
        Assert.Equal(new { Name = "title", FileName = "title", HashString = "", Variant = "", FileSize = 77L },
            new { first.Name, first.FileName, first.HashString, first.Variant, first.FileSize });
        Assert.Equal(["Assets/x.png", "Assets/y.scene"], read.FileIndex.Keys);
        Assert.Equal(["title"], read.Index["sky"].Dependencies);
        Assert.Equal((UInt128)9, read.Index["sky"].Hash);
    }

    [Fact]
    public void A_package_index_is_written_with_exactly_the_bytes_of_a_standard_writer()
    {
        const string index = "QIR.CORVANTE.AssetBundleBuilder.AssetIndex";
        var written =
            AssetIndex.ConvertToByte(new() { Version = "1.0", List = [new() { Name = "a", AssetPaths = ["Assets/a"], FileSize = 3 }] }, false, "", "");
        // Numbers follow the order of writing: the package is object 5, its texts and arrays are 6
        // to 9, and the path inside array 8 gets 10. FileName, HashString and Variant hold the
        // same text, so it is written once as 7 and then referred to. Unset Dependencies become an
        // array of length 0, not a null. Without encryption the bytes aren't compressed either,
        // although the handlers are set.
        var expected = new IndexBytes()
            .Byte(0).Int(1).Int(-1).Int(1).Int(0)
            .Byte(12).Int(2).Text("Tivane.Client")
            .Byte(5).Int(1).Text(index).Int(2).Text("Version").Text("List").Byte(1).Byte(4).Text(index + "+Manifest[]").Int(2).Int(2)
            .Byte(6).Int(3).Text("1.0").Byte(9).Int(4)
            .Byte(7).Int(4).Byte(0).Int(1).Int(1).Byte(4).Text(index + "+Manifest").Int(2).Byte(9).Int(5)
            .Byte(5).Int(5).Text(index + "+Manifest").Int(7)
            .Text("Name").Text("FileName").Text("HashString").Text("Variant").Text("AssetPaths").Text("Dependencies").Text("FileSize")
            .Byte(1).Byte(1).Byte(1).Byte(1).Byte(6).Byte(6).Byte(0).Byte(9).Int(2)
            .Byte(6).Int(6).Text("a").Byte(6).Int(7).Text("").Byte(9).Int(7).Byte(9).Int(7).Byte(9).Int(8).Byte(9).Int(9).Long(3)
            .Byte(17).Int(8).Int(1).Byte(6).Int(10).Text("Assets/a")
            .Byte(17).Int(9).Int(0)
            .Byte(11).Bytes;
        Assert.Equal(expected, written);
    }

    [Fact]
    public void A_damaged_or_foreign_index_file_is_not_loaded()
    {
        var good = AssetIndex.ConvertToByte(new() { Version = "1.0", List = [new() { Name = "a", AssetPaths = ["Assets/a"] }] }, true, Key, Iv)!;
        var plain = AssetIndex.ConvertToByte(new() { Version = "1.0" }, false, "", "")!;
        // Writing accepts two packages with the same path; reading doesn't, since FileIndex holds
        // one package for each path.
        var twice = new AssetIndex { List = [new() { Name = "a", AssetPaths = ["Assets/a"] }, new() { Name = "b", AssetPaths = ["Assets/a"] }] };
        // A well-formed file, but its outermost object is a package and not an index.
        var foreign = IndexFile.Write(new AssetIndex.Manifest(), false, "", "", null);
        // A few bytes that claim counts of 2,147,483,647; the reader must give up and return null.
        var endless = new IndexBytes().Byte(0).Int(1).Int(-1).Int(1).Int(0).Byte(17).Int(1).Int(int.MaxValue).Byte(14).Int(int.MaxValue).Byte(11).Bytes;
        Assert.Null(AssetIndex.ConvertByByte(good, true, Key, "0000000000000000"));
        // Without its last 16 bytes, one cipher block, the rest still has a valid length for
        // decryption, so the length alone doesn't give the damage away.
        Assert.Null(AssetIndex.ConvertByByte(good[..^16], true, Key, Iv));
        Assert.Null(AssetIndex.ConvertByByte([], true, Key, Iv));
        Assert.Null(AssetIndex.ConvertByByte(plain, true, Key, Iv));
        Assert.Null(AssetIndex.ConvertByByte(AssetIndex.ConvertToByte(twice, false, "", "")!, false, "", ""));
        Assert.Null(AssetIndex.ConvertByByte(foreign, false, "", ""));
        Assert.Null(AssetIndex.ConvertByByte(endless, false, "", ""));
        // Cuts at 0, 7, 14 and so on end at different places of the format, and each must give
        // null instead of an exception.
        for (var cut = 0; cut < plain.Length; cut += 7) Assert.Null(AssetIndex.ConvertByByte(plain[..cut], false, "", ""));
    }

    [Fact]
    public void Joining_package_indexes_keeps_the_lower_version_and_adds_an_index_in_full_or_not_at_all()
    {
        AssetIndex Of(string version, string name)
        {
            var index = new AssetIndex { Version = version, List = [new() { Name = name, AssetPaths = ["Assets/" + name] }] };
            index.BuildIndex();
            return index;
        }
        var joined = new AssetIndex();
        joined.JoinAssetIndex(null);
        joined.JoinAssetIndex(Of("1.2", "a"));
        // 10 is more than 2, so 1.2 stays the lower version, though a comparison as text would put
        // 1.10 first.
        joined.JoinAssetIndex(Of("1.10", "b"));
        ExpectTwoPackages();
        // Both calls must fail without a trace: if a package were added before the check that
        // throws, the counts below would no longer be 2.
        Assert.ThrowsAny<Exception>(() => joined.JoinAssetIndex(Of("1.2", "a")));
        Assert.ThrowsAny<Exception>(() => joined.JoinAssetIndex(Of("", "c")));
        ExpectTwoPackages();

        void ExpectTwoPackages() =>
            Assert.Equal(new { Version = "1.2", List = 2, Index = 2, FileIndex = 2 },
                new { joined.Version, List = joined.List.Length, Index = joined.Index.Count, FileIndex = joined.FileIndex.Count });
    }

    [Theory]
    [InlineData("1.0", "1.0.0", true)]
    [InlineData("1.2", "1.10", true)]
    [InlineData("1.2", "1.2", false)]
    [InlineData("2.0", "1.9.9.9", false)]
    public void Versions_are_compared_number_by_number(string source, string destination, bool isUp) =>
        Assert.Equal(isUp, IndexJoin.IsVersionUp(source, destination));

    [Fact]
    public void An_index_file_can_contain_arrays_of_arrays()
    {
        // Null and empty inner arrays must stay different, and the repeated text must be read in
        // both places.
        var sheets = new Sheets { Names = [["a", "b"], [], null!, ["a"]], Others = null };
        var read = IndexFile.Read<Sheets>(IndexFile.Write(sheets, false, "", "", null), false, "", "", null);
        Assert.Equal(sheets.Names, read.Names);
        Assert.Null(read.Others);
    }

    [Fact]
    public void LZ4_wrapping_stores_incompressible_data_unchanged_and_rejects_wrong_lengths()
    {
        // Wrapped data starts with two 4-byte lengths, lowest byte first: the unpacked length,
        // then the stored one. For empty input both are 0 and nothing follows.
        Assert.Equal(new byte[8], Lz4Wrap.Wrap([]));
        Assert.Empty(Lz4Wrap.Unwrap(new byte[8]));
        byte[] noise = RandomNumberGenerator.GetBytes(1000), even = new byte[5000];
        // Random bytes don't get smaller, so they are stored as they are: 1000 bytes and the 8 of
        // the lengths make 1008.
        Assert.Equal(noise.Length + 8, Lz4Wrap.Wrap(noise).Length);
        Assert.Equal(noise, Lz4Wrap.Unwrap(Lz4Wrap.Wrap(noise)));
        Assert.InRange(Lz4Wrap.Wrap(even).Length, 9, 100);
        Assert.Equal(even, Lz4Wrap.Unwrap(Lz4Wrap.Wrap(even)));
        // In order: too short for the two lengths; 3 stored bytes announced but 2 present; a
        // result of 2,147,483,647 bytes from 2 stored ones; a length of -1; and valid data without
        // its last byte.
        byte[][] damaged = [[1, 2, 3], [5, 0, 0, 0, 3, 0, 0, 0, 1, 2], [255, 255, 255, 127, 2, 0, 0, 0, 31, 0], [255, 255, 255, 255, 0, 0, 0, 0],
            [.. Lz4Wrap.Wrap(even)[..^1]]];
        foreach (var bytes in damaged) Assert.Throws<InvalidDataException>(() => Lz4Wrap.Unwrap(bytes));
    }

    [Fact]
    public void Encryption_and_hashes_have_the_same_results_as_other_implementations()
    {
        // OpenSSL has computed the expected texts.
        Assert.Equal("eMA4ilw+A4Sq7aAvWx1z2A==", EncryptHelper.Encrypt("hello tivane", Key, Iv));
        Assert.Equal("0QUyupt35pI/O/TAYdFbCg==", EncryptHelper.Encrypt("hello tivane", Key[..16], Iv));
        Assert.Equal("hello tivane", Encoding.UTF8.GetString(EncryptHelper.Decrypt("eMA4ilw+A4Sq7aAvWx1z2A==", Key, Iv)!));
        // Padding fills a single byte up to a block of 16. A full block gets a whole block of
        // padding, so 16 bytes become 32.
        Assert.Equal(16, EncryptHelper.Encrypt([1], Key[..16], Iv)!.Length);
        Assert.Equal(32, EncryptHelper.Encrypt(new byte[16], Key, Iv)!.Length);
        Assert.Null(EncryptHelper.Encrypt((byte[]?)null, Key, Iv));
        Assert.Null(EncryptHelper.Decrypt(Array.Empty<byte>(), "", ""));
        Assert.ThrowsAny<CryptographicException>(() => EncryptHelper.Encrypt([1], Key, Iv[..15]));
        Assert.ThrowsAny<CryptographicException>(() => EncryptHelper.Encrypt([1], Key[..15], Iv));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", EncryptHelper.Md5hex("abc"));
    }

    private sealed class Sheets
    {
        public string[][]? Names;
        public string[][]? Others;
    }

    private sealed class IndexBytes
    {
        private readonly MemoryStream stream = new();
        private readonly BinaryWriter writer;

        public IndexBytes() => writer = new(stream);

        public byte[] Bytes => stream.ToArray();

        public IndexBytes Byte(byte value) => Write(() => writer.Write(value));

        public IndexBytes Int(int value) => Write(() => writer.Write(value));

        public IndexBytes Long(long value) => Write(() => writer.Write(value));

        /// <summary>
        /// BinaryWriter puts the length in UTF-8 bytes before the text, which is how the format
        /// stores its texts.
        /// </summary>
        public IndexBytes Text(string value) => Write(() => writer.Write(value));

        private IndexBytes Write(Action write)
        {
            write();
            return this;
        }
    }
}
