using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// An index of packs for one platform, either those of the content server or the built-in ones. A pack is a file that contains sounds or movies.
/// Index files contain the full names of this class and <see cref="Manifest"/>, and the names of their public fields in this order, so none of these
/// may change.
/// </summary>
public sealed class VerdoIndex
{
    /// <summary>Two to four numbers with dots between them, such as 1.2.0. Empty in a new index.</summary>
    public string Version = "";

    public Manifest[] List = [];

    /// <summary>Functions that compress and decompress the content of encrypted index files. They are set when the program starts.</summary>
    public static Func<byte[], byte[]>? CompressHandler { get; set; }
    public static Func<byte[], byte[]>? DecompressHandler { get; set; }

    /// <summary>Maps the name of each pack to the pack.</summary>
    public Dictionary<string, Manifest> Index { get; private set; } = [];

    /// <summary>Maps the path of each file to the pack that contains it.</summary>
    public Dictionary<string, Manifest> FileIndex { get; private set; } = [];

    /// <summary>Maps each cue to the cue sheet that contains it. If there are several, the first one counts.</summary>
    public Dictionary<string, string> CueIndex { get; private set; } = [];

    public static byte[]? ConvertToByte(VerdoIndex? verdoIndex, bool encryption, string encryptKey, string encryptIv) =>
        verdoIndex is null ? null : IndexFile.Write(verdoIndex, encryption, encryptKey, encryptIv, CompressHandler);

    /// <summary>Reads an index file. Returns null if that fails; the log contains the reason.</summary>
    public static VerdoIndex? ConvertByByte(byte[] bytes, bool encryption, string encryptKey, string encryptIv) =>
        // Unlike an index of asset packages, a pack index may contain fields that this version of the game doesn't have.
        IndexFile.Open<VerdoIndex>(bytes, encryption, encryptKey, encryptIv, DecompressHandler, static index => index.BuildIndex(), "pack index",
            ignoresOtherMembers: true);

    /// <exception cref="ArgumentException">Two packs have the same name, or contain the same file.</exception>
    /// <exception cref="InvalidDataException">A pack has a cue sheet without a list of its cues.</exception>
    public void BuildIndex()
    {
        Index = List.ToDictionary(static manifest => manifest.Name);
        FileIndex = List.SelectMany(static manifest => manifest.FilePaths, static (manifest, path) => (manifest, path))
            .ToDictionary(static pair => pair.path, static pair => pair.manifest);
        CueIndex = [];
        foreach (var manifest in List)
        {
            if (manifest is not { CueSheetNames: { } sheets, CueNames: { } cues }) continue;
            if (cues.Length < sheets.Length) throw new InvalidDataException($"The pack '{manifest.Name}' has a cue sheet without cues.");
            for (var i = 0; i < sheets.Length; i++)
                foreach (var cue in cues[i] ?? throw new InvalidDataException($"'{sheets[i]}' has no list of cues.")) CueIndex.TryAdd(cue, sheets[i]);
        }
    }

    /// <summary>
    /// Adds the packs of another index. If both indexes contain the same pack, file or cue, it throws an exception and adds nothing.
    /// </summary>
    public void JoinVerdoIndex(VerdoIndex? verdoIndex)
    {
        if (verdoIndex is null) return;
        var index = IndexJoin.Join(Index, verdoIndex.Index);
        var fileIndex = IndexJoin.Join(FileIndex, verdoIndex.FileIndex);
        var cueIndex = IndexJoin.Join(CueIndex, verdoIndex.CueIndex);
        Version = IndexJoin.JoinVersion(Version, verdoIndex.Version);
        (List, Index, FileIndex, CueIndex) = ([.. List, .. verdoIndex.List], index, fileIndex, cueIndex);
    }

    public sealed class Manifest
    {
        public string Name = "";

        /// <summary>Name of the pack's file on the server and in this device's cache. It changes whenever the content does.</summary>
        public string FileName = "";

        /// <summary>
        /// The 128-bit hash of the pack's content, in 32 hexadecimal digits. Each server may calculate it differently: it only shows whether two
        /// contents are the same.
        /// </summary>
        public string HashString = "";

        /// <summary>Paths of the files in the pack, by which callers request them.</summary>
        public string[] FilePaths = [];

        public long FileSize;

        /// <summary>
        /// Names of the cue sheets in the pack; null or empty if it contains no sounds. A cue sheet is a file with several sounds, which are called
        /// cues. Its name is its path in the pack, such as "Se/Se.acb".
        /// </summary>
        public string[]? CueSheetNames;

        /// <summary>For each of <see cref="CueSheetNames"/>, the names of its cues.</summary>
        public string[][]? CueNames;

        /// <summary>Whether both packs have the same content.</summary>
        public bool IsSame(Manifest other) => Hash != 0 && HashString == other.HashString && FileSize == other.FileSize;

        public UInt128 Hash
        {
            get => UInt128.TryParse(HashString, NumberStyles.AllowHexSpecifier, null, out var hash) ? hash : 0;
            set => HashString = value.ToString("x32");
        }
    }
}
