using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>Loads assets by path from the mounted sources, each once. Any thread may ask, and several load side by side.</summary>
public sealed class Assets
{
    private readonly ConcurrentDictionary<Type, Func<string, byte[], Asset>> readers = [];
    private readonly ConcurrentDictionary<(Type, string), Asset> loaded = [];
    private ImmutableList<IAssetSource> sources = [];

    public Assets()
    {
        Add(TextAsset.Read);
        Add(PictureFile.ReadTexture);
        Add((path, bytes) => PictureFile.ReadSprite(path, bytes, this));
        Add(Material.Read);
        Add(Font.Read);
        Add(SceneFile.Read);
        Add(Template.Read);
        Add(AnimatorController.Read);
        Add(DataAsset.Read);
    }

    /// <summary>Teaches how one kind of asset is read from its bytes.</summary>
    public void Add<T>(Func<string, byte[], T> read) where T : Asset => readers[typeof(T)] = read;

    /// <summary>The source mounted last is asked first.</summary>
    public void Mount(IAssetSource source) => sources = sources.Insert(0, source);

    public IEnumerable<string> Paths => sources.SelectMany(source => source.Paths).Distinct();

    public bool Has(string path) => sources.Exists(source => source.Has(path));

    /// <summary>The asset, or none where no source has the path.</summary>
    public T? Find<T>(string path) where T : Asset => (T?)Find(typeof(T), path);

    /// <summary>The asset; its absence is a mistake of the content.</summary>
    public T Load<T>(string path) where T : Asset => Find<T>(path)
        ?? throw new FileNotFoundException($"No {typeof(T).Name} at '{path}'. Paths are relative to content/, and ./play builds new files first.");

    public Asset? Find(Type type, string path)
    {
        if (loaded.TryGetValue((type, path), out var asset)) return asset;
        if (!TryRead(path, out var bytes)) return null;
        if (!readers.TryGetValue(type.IsSubclassOf(typeof(DataAsset)) ? typeof(DataAsset) : type, out var read)) throw new InvalidOperationException($"Nothing reads a {type.Name}; Assets.Add teaches how.");
        // Where two threads have read it at once, the first one's asset stays and the other is forgotten.
        return loaded.GetOrAdd((type, path), read(path, bytes));
    }

    /// <summary>The bytes behind a path, unread.</summary>
    public bool TryRead(string path, [NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = sources.Find(source => source.Has(path))?.Read(path);
        return bytes is not null;
    }

    /// <summary>The asset if it is loaded, or else the one made here: for a reader that has the bytes of two kinds of asset in its hands.</summary>
    internal T Share<T>(string path, Func<T> make) where T : Asset => (T)(loaded.TryGetValue((typeof(T), path), out var asset) ? asset : loaded.GetOrAdd((typeof(T), path), make()));
}
