namespace QIR.CORVANTE.AssetBundleBuilder;

/// <summary>
/// An index of asset packages for one platform, either those of the content server or the built-in ones. Index files contain the full names of this
/// class and <see cref="Manifest"/>, and the names of their public fields in this order, so none of these may change.
/// </summary>
public sealed class AssetIndex
{
    /// <summary>Two to four numbers with dots between them, such as 1.2.0. Empty in a new index.</summary>
    public string Version = "";

    public Manifest[] List = [];

    /// <summary>Functions that compress and decompress the content of encrypted index files. They are set when the program starts.</summary>
    public static Func<byte[], byte[]>? CompressHandler { get; set; }
    public static Func<byte[], byte[]>? DecompressHandler { get; set; }

    /// <summary>Maps the name of each package, including its variant, to the package.</summary>
    public Dictionary<string, Manifest> Index { get; private set; } = [];

    /// <summary>Maps the path of each asset to the package that contains it.</summary>
    public Dictionary<string, Manifest> FileIndex { get; private set; } = [];

    public static byte[]? ConvertToByte(AssetIndex? assetIndex, bool encryption, string encryptKey, string encryptIv) =>
        assetIndex is null ? null : IndexFile.Write(assetIndex, encryption, encryptKey, encryptIv, CompressHandler);

    /// <summary>Reads an index file. Returns null if that fails; the log contains the reason.</summary>
    public static AssetIndex? ConvertByByte(byte[] bytes, bool encryption, string encryptKey, string encryptIv) =>
        IndexFile.Open<AssetIndex>(bytes, encryption, encryptKey, encryptIv, DecompressHandler, static index => index.BuildIndex(), "asset index");

    /// <exception cref="ArgumentException">Two packages have the same name, or contain the same asset.</exception>
    public void BuildIndex()
    {
        Index = List.ToDictionary(static manifest => manifest.NameAndVariant);
        FileIndex = List.SelectMany(static manifest => manifest.AssetPaths, static (manifest, path) => (manifest, path))
            .ToDictionary(static pair => pair.path, static pair => pair.manifest);
    }

    /// <summary>
    /// Adds the packages of another index. If both indexes contain the same package or asset, it throws an exception and adds nothing.
    /// </summary>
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

        /// <summary>Path of the file on the server, relative to the URL of all packages.</summary>
        public string FileName = "";

        /// <summary>
        /// The 128-bit hash of the package's content, in 32 hexadecimal digits. It is the package's key in the download cache. Zeros mean that there
        /// is no hash.
        /// </summary>
        public string HashString = "";

        /// <summary>Empty, or the suffix of an alternative version: see <see cref="AssetBundleService.ActiveVariants"/>.</summary>
        public string Variant = "";

        /// <summary>Paths of the assets in the package. They begin with "Assets/".</summary>
        public string[] AssetPaths = [];

        /// <summary>Names of the packages that contain assets to which this one refers.</summary>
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
