using System.Collections.Concurrent;

namespace Tivane.Engine;

/// <summary>A source in use, with what has been loaded from it.</summary>
internal sealed class MountedSource(IAssetSource source, bool isBuiltIn)
{
    private readonly ConcurrentDictionary<(Type, string), LoadedAsset> loaded = [];

    public IAssetSource Source => source;

    public bool IsBuiltIn => isBuiltIn;

    public Asset? Find(Type type, string path) => loaded.TryGetValue((type, path), out var asset) ? asset.Take() : null;

    /// <summary>The asset that is there already, where two threads have read the same one at once.</summary>
    public Asset Keep(Type type, string path, Asset asset)
    {
        var entry = loaded.GetOrAdd((type, path), static (_, made) => new(made), asset);
        if (entry.Take() is { } kept) return kept;
        loaded[(type, path)] = new(asset);
        return asset;
    }

    /// <summary>From now on only those that somebody holds are sure to stay.</summary>
    public void LetGo()
    {
        foreach (var (_, asset) in loaded) asset.LetGo();
    }

    /// <summary>Forgets those that are gone and holds the others again.</summary>
    public void HoldAgain()
    {
        foreach (var entry in loaded)
            if (entry.Value.Take() is null) loaded.TryRemove(entry);
    }

    /// <summary>Frees all that was loaded, but for what others share.</summary>
    public void Dispose(IReadOnlyCollection<MountedSource> others)
    {
        foreach (var ((type, path), asset) in loaded)
            if (asset.Take() is IDisposable freed && !others.Any(other => other.Find(type, path) == freed)) freed.Dispose();
        loaded.Clear();
    }

    /// <summary>Held, but for the moment in which it may turn out that nobody else does.</summary>
    private sealed class LoadedAsset(Asset asset)
    {
        private readonly WeakReference<Asset> trace = new(asset);
        private Asset? held = asset;

        public Asset? Take() => held ??= trace.TryGetTarget(out var alive) ? alive : null;

        public void LetGo() => held = null;
    }
}
