using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>
/// Loads assets by path from the mounted sources (folders and packages), and caches them. Assets can be found and loaded on any thread, but only the
/// main thread may add or remove sources and start jobs (<see cref="Begin"/>, <see cref="ReleaseUnused"/>).
/// </summary>
public sealed class Assets : IDisposable
{
    private readonly ConcurrentDictionary<Type, Func<string, byte[], Asset>> readers = [];
    private readonly Lock releaseGate = new();
    private Mounts mounts = new([]);

    /// <summary>Number of calls of <see cref="ReleaseUnused"/> whose garbage collection has not finished yet.</summary>
    private int runningReleases;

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
    /// Requests a sprite atlas that no mounted source contains. The arguments are the atlas file's name without extension, and a callback that has to
    /// be called with the atlas before the event handler returns. May be raised on any thread.
    /// </summary>
    public event Action<string, Action<SpriteAtlas?>>? AtlasRequested;

    internal int SourceCount => mounts.All.Count;

    public IEnumerable<string> Paths => mounts.All.SelectMany(mounted => mounted.Source.Paths).Distinct();

    /// <summary>Paths of the assets that are installed with the program, not downloaded.</summary>
    public IEnumerable<string> BuiltInPaths => mounts.BuiltInPaths;

    /// <summary>Returns the path of an asset installed with the program. The argument is its path with or without the extension.</summary>
    public string? FindBuiltIn(string path) => mounts.BuiltIn.GetValueOrDefault(path);

    /// <summary>
    /// Whether images are decompressed only when they are first drawn, as many never are. Set with a manual clock, which isn't disturbed by the
    /// delay.
    /// </summary>
    internal bool UnpacksLate { get; init; }

    /// <summary>Textures that have been loaded but not yet sent to the graphics card.</summary>
    internal TextureQueue NewTextures { get; } = new();

    /// <summary>Registers the function that creates assets of type <typeparamref name="T"/> from a path and the bytes of the file.</summary>
    public void Add<T>(Func<string, byte[], T> read) where T : Asset => readers[typeof(T)] = read;

    /// <summary>Adds a source of assets. If several sources have a path, the one mounted last is used.</summary>
    /// <param name="isBuiltIn">Whether the source is installed with the program. False for downloaded content, which can be replaced.</param>
    public void Mount(IAssetSource source, bool isBuiltIn = true) => mounts = new(mounts.All.Insert(0, new(source, isBuiltIn)));

    /// <summary>Removes a source. Assets loaded from it stay usable, unless <paramref name="withAssets"/> is set: then they are disposed.</summary>
    public void Unmount(IAssetSource source, bool withAssets = false)
    {
        if (mounts.All.Find(mounted => mounted.Source == source) is not { } mounted) return;
        mounts = new(mounts.All.Remove(mounted));
        if (withAssets) mounted.Dispose(mounts.All);
    }

    public bool Has(string path) => mounts.Of(path) is not null;

    /// <summary>Returns the asset, or null if no source has the path.</summary>
    public T? Find<T>(string path) where T : Asset => (T?)Find(typeof(T), path);

    /// <summary>Returns the asset. Throws if no source has the path.</summary>
    public T Load<T>(string path) where T : Asset => Find<T>(path)
        ?? throw new FileNotFoundException($"No {typeof(T).Name} at '{path}'. Paths are relative to content/, and new files have to be built first.");

    public Asset? Find(Type type, string path) => mounts.Of(path) is { } mounted ? Find(type, path, mounted) : null;

    /// <summary>Returns the asset from one particular source, or null if that source doesn't have it.</summary>
    public T? Find<T>(string path, IAssetSource source) where T : Asset =>
        source.Has(path) && mounts.All.Find(mounted => mounted.Source == source) is { } mounted ? (T?)Find(typeof(T), path, mounted) : null;

    /// <summary>Loads an asset from one source on a background thread, or takes it from the cache.</summary>
    public AssetLoad<T> Begin<T>(string path, IAssetSource source) where T : Asset =>
        mounts.All.Find(mounted => mounted.Source == source)?.Find(typeof(T), path) is T loaded ? new(loaded) : new(() =>
        {
            var asset = Find<T>(path, source);
            (asset as Template)?.Preload();
            return asset;
        });

    /// <summary>Reads the bytes of a file without creating an asset.</summary>
    public bool TryRead(string path, [NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = mounts.Of(path)?.Source.Read(path);
        return bytes is not null;
    }

    /// <summary>Closes the package files.</summary>
    public void Dispose()
    {
        foreach (var mounted in mounts.All) (mounted.Source as IDisposable)?.Dispose();
    }

    /// <summary>
    /// Removes assets from the cache that no other code references. They are loaded again on the next request. The result is done when the garbage
    /// collection has finished, which runs on a background thread.
    /// </summary>
    public IWaitable ReleaseUnused()
    {
        lock (releaseGate)
        {
            runningReleases++;
            foreach (var mounted in mounts.All) mounted.WeakenReferences();
        }
        return Game.Jobs.Run(() =>
        {
            GarbageCollection.Run();
            lock (releaseGate)
            {
                // Only the last of several calls restores the references. Earlier, it would keep assets alive that another call's garbage collection
                // is to release.
                if (--runningReleases > 0) return true;
                foreach (var mounted in mounts.All) mounted.RestoreReferences();
            }
            return true;
        });
    }

    /// <summary>
    /// Returns the cached asset, or else creates and caches it. Used where reading one kind of asset yields another kind too, such as a sprite's
    /// texture.
    /// </summary>
    internal T Share<T>(string path, Func<T> make) where T : Asset =>
        mounts.Of(path) is { } mounted ? (T)(mounted.Find(typeof(T), path) ?? FindTwin(typeof(T), path, mounted) ?? Keep(mounted, path, typeof(T), make()))
            : make();

    /// <summary>
    /// Returns the texture of a sprite's atlas. An atlas from the sprite's own source is preferred, because another source may have a version with
    /// another arrangement.
    /// </summary>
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
            throw new InvalidOperationException($"There is no reader for {type.Name}. Register one with Assets.Add.");
        return Keep(mounted, path, type, read(path, mounted.Source.Read(path)));
    }

    /// <summary>
    /// Looks for an identical texture that was loaded from another source, and uses it for this source too. The program and the packages installed
    /// with it have some large textures in common.
    /// </summary>
    private Asset? FindTwin(Type type, string path, MountedSource mounted)
    {
        if (type != typeof(Texture)) return null;
        foreach (var other in mounts.All)
            if (other != mounted && other.Find(type, path) is { } twin && other.Source.Read(path).AsSpan().SequenceEqual(mounted.Source.Read(path)))
                return mounted.Keep(type, path, twin);
        return null;
    }

    /// <summary>
    /// Returns a function that reads a texture's pixels again. A separate method, so that the function keeps only the source in memory, not the
    /// texture.
    /// </summary>
    private static Func<PixelMemory> OriginOf(string path, IAssetSource source) => () => PictureFile.Read(path, source.Read(path)).Unpack();

    private Asset Keep(MountedSource mounted, string path, Type type, Asset made)
    {
        if (made is Texture { Origin: null } own) own.Origin = OriginOf(path, mounted.Source);
        var kept = mounted.Keep(type, path, made);
        if (kept == made && (made as Texture ?? (made as Font)?.Texture) is { } texture) NewTextures.Add(texture);
        return kept;
    }

    /// <summary>
    /// An immutable list of the mounted sources, with a cache of the source for each path. Searching all sources on every request would be slow.
    /// </summary>
    private sealed class Mounts(ImmutableList<MountedSource> all)
    {
        private readonly ConcurrentDictionary<string, MountedSource> known = [];
        private Dictionary<string, string>? builtIn;

        public ImmutableList<MountedSource> All => all;

        public IEnumerable<string> BuiltInPaths => all.Where(static mounted => mounted.IsBuiltIn).SelectMany(static mounted => mounted.Source.Paths).Distinct();

        /// <summary>
        /// Maps each path, and each path without its extension, to the full path. If two paths differ only in their extension, the first one counts.
        /// </summary>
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
