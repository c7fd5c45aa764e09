using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>Loads assets by path from the mounted sources, each once. Any thread may ask, and several load side by side.</summary>
public sealed class Assets : IDisposable
{
    private readonly ConcurrentDictionary<Type, Func<string, byte[], Asset>> readers = [];
    private readonly Lock looking = new();
    private Mounts mounts = new([]);

    /// <summary>How many look through the memory at this moment.</summary>
    private int looks;

    public Assets()
    {
        Add(TextAsset.Read);
        Add((path, bytes) => PictureFile.ReadTexture(path, bytes, this));
        Add((path, bytes) => PictureFile.ReadSprite(path, bytes, this));
        Add((path, bytes) => SpriteAtlas.Read(path, bytes, this));
        Add(Material.Read);
        Add(Font.Read);
        Add(SceneFile.Read);
        Add(Template.Read);
        Add(AnimatorController.Read);
        Add(DataAsset.Read);
    }

    /// <summary>
    /// Asked for the atlas of a sprite that no source has, by the name of its file without extension. Any thread may ask; the answer has to be
    /// given before the call returns.
    /// </summary>
    public event Action<string, Action<SpriteAtlas?>>? AtlasRequested;

    internal int SourceCount => mounts.All.Count;

    public IEnumerable<string> Paths => mounts.All.SelectMany(mounted => mounted.Source.Paths).Distinct();

    /// <summary>What is a part of the program.</summary>
    public IEnumerable<string> BuiltInPaths => mounts.BuiltInPaths;

    /// <summary>The path of what is a part of the program, by that path or by what stands before its extension.</summary>
    public string? FindBuiltIn(string path) => mounts.BuiltIn.GetValueOrDefault(path);

    /// <summary>Pictures are unpacked when they are first drawn, which many never are: good where nobody waits for that.</summary>
    internal bool UnpacksLate { get; init; }

    /// <summary>What has been loaded and is on its way to the graphics card.</summary>
    internal TextureQueue NewTextures { get; } = new();

    /// <summary>Teaches how one kind of asset is read from its bytes.</summary>
    public void Add<T>(Func<string, byte[], T> read) where T : Asset => readers[typeof(T)] = read;

    /// <summary>The source mounted last is asked first.</summary>
    /// <param name="source">Where assets come from.</param>
    /// <param name="isBuiltIn">It is a part of the program, and not content that may be replaced.</param>
    public void Mount(IAssetSource source, bool isBuiltIn = true) => mounts = new(mounts.All.Insert(0, new(source, isBuiltIn)));

    /// <summary>Takes a source away. What was loaded from it stays as long as somebody holds it, unless it goes too.</summary>
    public void Unmount(IAssetSource source, bool withAssets = false)
    {
        if (mounts.All.Find(mounted => mounted.Source == source) is not { } mounted) return;
        mounts = new(mounts.All.Remove(mounted));
        if (withAssets) mounted.Dispose(mounts.All);
    }

    public bool Has(string path) => mounts.Of(path) is not null;

    /// <summary>The asset, or none where no source has the path.</summary>
    public T? Find<T>(string path) where T : Asset => (T?)Find(typeof(T), path);

    /// <summary>The asset; its absence is a mistake of the content.</summary>
    public T Load<T>(string path) where T : Asset => Find<T>(path)
        ?? throw new FileNotFoundException($"No {typeof(T).Name} at '{path}'. Paths are relative to content/, and new files have to be built first.");

    public Asset? Find(Type type, string path) => mounts.Of(path) is { } mounted ? Find(type, path, mounted) : null;

    /// <summary>The asset from one source alone.</summary>
    public T? Find<T>(string path, IAssetSource source) where T : Asset =>
        source.Has(path) && mounts.All.Find(mounted => mounted.Source == source) is { } mounted ? (T?)Find(typeof(T), path, mounted) : null;

    /// <summary>The same beside the running frames; at once where it is loaded already.</summary>
    public AssetLoad<T> Begin<T>(string path, IAssetSource source) where T : Asset =>
        mounts.All.Find(mounted => mounted.Source == source)?.Find(typeof(T), path) is T loaded ? new(loaded) : new(() =>
        {
            var asset = Find<T>(path, source);
            (asset as Template)?.Preload();
            return asset;
        });

    /// <summary>The bytes behind a path, unread.</summary>
    public bool TryRead(string path, [NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = mounts.Of(path)?.Source.Read(path);
        return bytes is not null;
    }

    /// <summary>Closes the packages: Windows deletes no file that is open.</summary>
    public void Dispose()
    {
        foreach (var mounted in mounts.All) (mounted.Source as IDisposable)?.Dispose();
    }

    /// <summary>
    /// Releases what nobody holds but this class itself; it is loaded again when it is asked for. Done when the memory has been looked through,
    /// which happens beside the running frames.
    /// </summary>
    public IWaitable ReleaseUnused()
    {
        lock (looking)
        {
            looks++;
            foreach (var mounted in mounts.All) mounted.LetGo();
        }
        return Game.Jobs.Run(() =>
        {
            GarbageCollection.Run();
            lock (looking)
            {
                // Held again too early, nothing would be released by those who still look.
                if (--looks > 0) return true;
                foreach (var mounted in mounts.All) mounted.HoldAgain();
            }
            return true;
        });
    }

    /// <summary>The asset if it is loaded, or else the one made here: for a reader that has the bytes of two kinds of asset in its hands.</summary>
    internal T Share<T>(string path, Func<T> make) where T : Asset =>
        mounts.Of(path) is { } mounted ? (T)(mounted.Find(typeof(T), path) ?? FindTwin(typeof(T), path, mounted) ?? Keep(mounted, path, typeof(T), make()))
            : make();

    /// <summary>The texture of a sprite's atlas. One that came with the sprite is preferred: another may be arranged differently.</summary>
    internal Texture LoadAtlas(string path, string sprite)
    {
        if (mounts.Of(sprite) is { } mounted && mounted.Source.Has(path)) return (Texture)Find(typeof(Texture), path, mounted);
        if (Find<Texture>(path) is { } texture) return texture;
        SpriteAtlas? atlas = null;
        AtlasRequested?.Invoke(Path.GetFileNameWithoutExtension(path), given => atlas = given);
        return atlas?.Texture ?? Load<Texture>(path);
    }

    private Asset Find(Type type, string path, MountedSource mounted)
    {
        if ((mounted.Find(type, path) ?? FindTwin(type, path, mounted)) is { } asset) return asset;
        if (!readers.TryGetValue(type.IsSubclassOf(typeof(DataAsset)) ? typeof(DataAsset) : type, out var read))
            throw new InvalidOperationException($"Nothing reads a {type.Name}; Assets.Add teaches how.");
        return Keep(mounted, path, type, read(path, mounted.Source.Read(path)));
    }

    /// <summary>
    /// The very same texture, where it was loaded from another source: the program and the packages that come with it share some of the largest.
    /// </summary>
    private Asset? FindTwin(Type type, string path, MountedSource mounted)
    {
        if (type != typeof(Texture)) return null;
        foreach (var other in mounts.All)
            if (other != mounted && other.Find(type, path) is { } twin && other.Source.Read(path).AsSpan().SequenceEqual(mounted.Source.Read(path)))
                return mounted.Keep(type, path, twin);
        return null;
    }

    /// <summary>It holds nothing but the source itself.</summary>
    private static Func<PixelMemory> OriginOf(string path, IAssetSource source) => () => PictureFile.Read(path, source.Read(path)).Unpack();

    private Asset Keep(MountedSource mounted, string path, Type type, Asset made)
    {
        if (made is Texture { Origin: null } own) own.Origin = OriginOf(path, mounted.Source);
        var kept = mounted.Keep(type, path, made);
        if (kept == made && (made as Texture ?? (made as Font)?.Texture) is { } texture) NewTextures.Add(texture);
        return kept;
    }

    /// <summary>The sources of one moment, and which of them has which path. There are many, and some are asked in every frame.</summary>
    private sealed class Mounts(ImmutableList<MountedSource> all)
    {
        private readonly ConcurrentDictionary<string, MountedSource> known = [];
        private Dictionary<string, string>? builtIn;

        public ImmutableList<MountedSource> All => all;

        public IEnumerable<string> BuiltInPaths => all.Where(static mounted => mounted.IsBuiltIn).SelectMany(static mounted => mounted.Source.Paths).Distinct();

        /// <summary>Each path under itself, and under what stands before its extension where no other path is the same.</summary>
        public Dictionary<string, string> BuiltIn => builtIn ??= BuiltInPaths.Select(static path => (path, path))
            .Concat(BuiltInPaths.Select(static path => (Path.ChangeExtension(path, null), path))).DistinctBy(static pair => pair.Item1).ToDictionary();

        public MountedSource? Of(string path)
        {
            if (known.TryGetValue(path, out var mounted)) return mounted;
            mounted = all.Find(mounted => mounted.Source.Has(path));
            return mounted is null ? null : known.GetOrAdd(path, mounted);
        }
    }
}
