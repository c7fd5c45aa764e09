using System.Collections.Concurrent;

namespace Tivane.Engine;

/// <summary>A source of assets, with a cache of the assets that have been loaded from it.</summary>
internal sealed class MountedSource(IAssetSource source, bool isBuiltIn)
{
    private readonly ConcurrentDictionary<(Type, string), LoadedAsset> loaded = [];

    public IAssetSource Source => source;

    public bool IsBuiltIn => isBuiltIn;

    public Asset? Find(Type type, string path) => loaded.TryGetValue((type, path), out var asset) ? asset.Get() : null;

    /// <summary>Adds an asset to the cache and returns it. If another thread has added the same one in the meantime, returns that instead.</summary>
    public Asset Keep(Type type, string path, Asset asset)
    {
        var entry = loaded.GetOrAdd((type, path), static (_, made) => new(made), asset);
        if (entry.Get() is { } kept) return kept;
        loaded[(type, path)] = new(asset);
        return asset;
    }

    /// <summary>
    /// Keeps only weak references to the cached assets. The next garbage collection then releases those that no other code references.
    /// </summary>
    public void WeakenReferences()
    {
        foreach (var (_, asset) in loaded) asset.WeakenReferences();
    }

    /// <summary>Removes released assets from the cache, and keeps the others by strong references again.</summary>
    public void RestoreReferences()
    {
        foreach (var entry in loaded)
            if (entry.Value.Get() is null) loaded.TryRemove(entry);
    }

    /// <summary>Disposes all cached assets, except those that another source's cache contains too.</summary>
    public void Dispose(IReadOnlyCollection<MountedSource> others)
    {
        foreach (var ((type, path), asset) in loaded)
            if (asset.Get() is IDisposable freed && !others.Any(other => other.Find(type, path) == freed)) freed.Dispose();
        loaded.Clear();
    }

    /// <summary>A cache entry. It always has a weak reference to the asset, and usually a strong one that keeps the asset in memory.</summary>
    private sealed class LoadedAsset(Asset asset)
    {
        private readonly WeakReference<Asset> weak = new(asset);
        private Asset? strong = asset;

        /// <summary>Returns the asset and keeps it in memory from now on. Null if it has been released already.</summary>
        public Asset? Get() => strong ??= weak.TryGetTarget(out var alive) ? alive : null;

        public void WeakenReferences() => strong = null;
    }
}
