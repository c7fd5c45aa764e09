namespace QIR.CORVANTE.AssetBundleBuilder;

/// <summary>Describes every asset package that the content server offers for one platform.</summary>
public sealed class AssetIndex
{
    /// <summary>Two to four numbers with dots between them; empty in a fresh index.</summary>
    public string Version = "";

    public Manifest[] List = [];

    /// <summary>Packs the stream of an encrypted index, and unpacks it; the start-up sets both.</summary>
    public static Func<byte[], byte[]>? CompressHandler { get; set; }
    public static Func<byte[], byte[]>? DecompressHandler { get; set; }

    /// <summary>The packages by name and variant.</summary>
    public Dictionary<string, Manifest> Index { get; private set; } = [];

    /// <summary>Which package holds an asset, by the asset's path.</summary>
    public Dictionary<string, Manifest> FileIndex { get; private set; } = [];

    public static byte[]? ConvertToByte(AssetIndex? assetIndex, bool encryption, string encryptKey, string encryptIv) =>
        assetIndex is null ? null : IndexFile.Write(assetIndex, encryption, encryptKey, encryptIv, CompressHandler);

    /// <summary>None when the file can't be read; the log says why.</summary>
    public static AssetIndex? ConvertByByte(byte[] bytes, bool encryption, string encryptKey, string encryptIv) =>
        IndexFile.Open<AssetIndex>(bytes, encryption, encryptKey, encryptIv, DecompressHandler, static index => index.BuildIndex(), "asset index");

    /// <exception cref="ArgumentException">Two packages have the same name, or hold the same asset.</exception>
    public void BuildIndex()
    {
        Index = List.ToDictionary(static manifest => manifest.NameAndVariant);
        FileIndex = List.SelectMany(static manifest => manifest.AssetPaths, static (manifest, path) => (manifest, path))
            .ToDictionary(static pair => pair.path, static pair => pair.manifest);
    }

    /// <summary>Appends another index, whole or not at all. Both may not name the same package or asset.</summary>
    public void JoinAssetIndex(AssetIndex? assetIndex)
    {
        if (assetIndex is null) return;
        var index = IndexJoin.Join(Index, assetIndex.Index);
        var fileIndex = IndexJoin.Join(FileIndex, assetIndex.FileIndex);
        Version = IndexJoin.JoinVersion(Version, assetIndex.Version);
        (List, Index, FileIndex) = ([.. List, .. assetIndex.List], index, fileIndex);
    }

    public sealed class Manifest
    {
        public string Name = "";

        /// <summary>Below the packages' address on the server.</summary>
        public string FileName = "";

        /// <summary>The content's 128-bit hash in 32 digits, under which the cache keeps it; zeros for none.</summary>
        public string HashString = "";

        public string Variant = "";

        /// <summary>Whole paths, which begin with "Assets/".</summary>
        public string[] AssetPaths = [];

        /// <summary>The packages that have to be loaded before this one.</summary>
        public string[] Dependencies = [];

        public long FileSize;

        public UInt128 Hash
        {
            get => UInt128.TryParse(HashString, System.Globalization.NumberStyles.AllowHexSpecifier, null, out var hash) ? hash : 0;
            set => HashString = value.ToString("x32");
        }

        public string NameAndVariant => Variant.Length == 0 ? Name : $"{Name}.{Variant}";
    }
}
