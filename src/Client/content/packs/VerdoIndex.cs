using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Describes every pack that the content server offers for one platform: files of sound and movies.</summary>
public sealed class VerdoIndex
{
    /// <summary>Two to four numbers with dots between them; empty in a fresh index.</summary>
    public string Version = "";

    public Manifest[] List = [];

    /// <summary>Packs the stream of an encrypted index, and unpacks it; the start-up sets both.</summary>
    public static Func<byte[], byte[]>? CompressHandler { get; set; }
    public static Func<byte[], byte[]>? DecompressHandler { get; set; }

    /// <summary>The packs by name.</summary>
    public Dictionary<string, Manifest> Index { get; private set; } = [];

    /// <summary>Which pack holds a file, by the file's path.</summary>
    public Dictionary<string, Manifest> FileIndex { get; private set; } = [];

    /// <summary>Which cue sheet holds a cue; the first that names it.</summary>
    public Dictionary<string, string> CueIndex { get; private set; } = [];

    public static byte[]? ConvertToByte(VerdoIndex? verdoIndex, bool encryption, string encryptKey, string encryptIv) =>
        verdoIndex is null ? null : IndexFile.Write(verdoIndex, encryption, encryptKey, encryptIv, CompressHandler);

    /// <summary>None when the file can't be read; the log says why.</summary>
    public static VerdoIndex? ConvertByByte(byte[] bytes, bool encryption, string encryptKey, string encryptIv) =>
        IndexFile.Open<VerdoIndex>(bytes, encryption, encryptKey, encryptIv, DecompressHandler, static index => index.BuildIndex(), "pack index",
            ignoresOtherMembers: true);

    /// <exception cref="ArgumentException">Two packs have the same name, or hold the same file.</exception>
    /// <exception cref="InvalidDataException">A pack names fewer lists of cues than cue sheets.</exception>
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

    /// <summary>Appends another index, whole or not at all. Both may not name the same pack, file or cue.</summary>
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

        /// <summary>On the server, and in this device's cache. It changes with the content.</summary>
        public string FileName = "";

        /// <summary>The content's 128-bit hash in 32 digits. Each server may reckon it in its own way, so it only tells one content from another.</summary>
        public string HashString = "";

        /// <summary>Under these paths callers ask for what is in it.</summary>
        public string[] FilePaths = [];

        public long FileSize;

        /// <summary>The cue sheets among the files; none in packs without sound.</summary>
        public string[]? CueSheetNames;

        /// <summary>The cues of each of those sheets.</summary>
        public string[][]? CueNames;

        /// <summary>Whether both mean one content.</summary>
        public bool IsSame(Manifest other) => Hash != 0 && HashString == other.HashString && FileSize == other.FileSize;

        public UInt128 Hash
        {
            get => UInt128.TryParse(HashString, NumberStyles.AllowHexSpecifier, null, out var hash) ? hash : 0;
            set => HashString = value.ToString("x32");
        }
    }
}
