namespace QIR.CORVANTE;

/// <summary>
/// Gets an asset package: from this device when it lies there, else from the server into the download cache. A download is taken in only when
/// it is good and whole; what is wrong with it stands in <see cref="Problem"/>.
/// </summary>
public sealed class HttpGetAssetBundleRequester : HttpRequester
{
    private readonly string url;
    private readonly UInt128 hash;
    private readonly long fileSize;
    private readonly PackageCache cache = Game.PackageCache;
    private string part = "";
    private string problem = "";

    /// <param name="url">An address, or the path of a package that is built in.</param>
    /// <param name="hash">The package's place in the cache; 0 for one that is fetched anew each time.</param>
    /// <param name="fileSize">What the index says; 0 where nobody knows.</param>
    /// <param name="callback">Gets the open package, or none.</param>
    /// <param name="group">Among whom it waits for its download.</param>
    public HttpGetAssetBundleRequester(string url, UInt128 hash, long fileSize, Action<AssetPackage?>? callback,
        HttpService.ConnectionGroup group = HttpService.ConnectionGroup.Asset)
    {
        (this.url, this.hash, this.fileSize) = (url, hash, fileSize);
        IsCached = cache.Has(hash);
        Group = (int)(IsLocal ? HttpService.ConnectionGroup.CacheAsset : group);
        Decode = _ => Open() ?? (object)problem;
        Setup();
        OnDone += _ => callback?.Invoke(Decoded as AssetPackage);
    }

    /// <summary>The download cache had it when it was asked for.</summary>
    public bool IsCached { get; }

    /// <summary>Why there is no package.</summary>
    public string Problem => IsError ? Error : problem;

    private bool IsLocal => IsCached || !url.Contains("://");

    protected override int LongestSilence => Group >= (int)HttpService.ConnectionGroup.Optional ? Patience.OptionalSilence : Patience.Silence;

    protected override WebRequest CreateRequest()
    {
        if (IsLocal) return new(HttpMethod.Head, Path.GetFullPath(IsCached ? cache.PathOf(hash) : url));
        part = cache.NewPart();
        return new(HttpMethod.Get, url) { SaveTo = part, SaveLength = fileSize };
    }

    /// <summary>Beside the main thread.</summary>
    private AssetPackage? Open()
    {
        try
        {
            return IsCached ? cache.Open(hash) : IsLocal ? AssetPackage.Open(url) : TakeIn();
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            problem = exception.Message;
            return null;
        }
    }

    private AssetPackage TakeIn()
    {
        if (!File.Exists(part)) throw new InvalidDataException($"The server has no good answer for {url}.");
        try
        {
            // Kept under a hash that is not its own, it would pass for the right one for ever.
            if (AssetPackage.Check(part) != hash && hash != 0) throw new InvalidDataException($"The server has sent another package for {url}.");
            return AssetPackage.Open(hash == 0 ? part : cache.Add(hash, part));
        }
        finally
        {
            File.Delete(part);
        }
    }
}
