namespace QIR.CORVANTE;

/// <summary>
/// Opens an asset package. If it is neither built in nor in the download cache, it is downloaded to the cache first. A download that is incomplete or
/// damaged is rejected, and <see cref="Problem"/> contains the reason.
/// </summary>
public sealed class HttpGetAssetBundleRequester : HttpRequester
{
    private readonly string url;
    private readonly UInt128 hash;
    private readonly long fileSize;
    private readonly PackageCache cache = Game.PackageCache;

    /// <summary>Path of the temporary file into which the package is downloaded.</summary>
    private string part = "";
    private string problem = "";

    /// <param name="url">URL of the package, or the path of a built-in one.</param>
    /// <param name="hash">Key of the package in the download cache; 0 for a package that is not cached.</param>
    /// <param name="fileSize">Size in bytes as the index contains it; 0 if it is unknown.</param>
    /// <param name="callback">Called with the open package, or with null after a failure.</param>
    /// <param name="group">Queue for the download.</param>
    public HttpGetAssetBundleRequester(string url, UInt128 hash, long fileSize, Action<AssetPackage?>? callback,
        HttpService.ConnectionGroup group = HttpService.ConnectionGroup.Asset)
    {
        (this.url, this.hash, this.fileSize) = (url, hash, fileSize);
        IsCached = cache.Has(hash);
        Group = (int)(IsLocal ? HttpService.ConnectionGroup.CacheAsset : group);
        // Decode must not return null. After a failure it returns the reason, which isn't a package, so the callback gets null.
        Decode = _ => Open() ?? (object)problem;
        Setup();
        OnDone += _ => callback?.Invoke(Decoded as AssetPackage);
    }

    /// <summary>Whether the package was in the download cache when this requester was created.</summary>
    public bool IsCached { get; }

    /// <summary>Why the package can't be used; empty if it can.</summary>
    public string Problem => IsError ? Error : problem;

    private bool IsLocal => IsCached || !url.Contains("://");

    protected override int LongestSilence => Group >= (int)HttpService.ConnectionGroup.Optional ? Timeouts.OptionalSilence : Timeouts.Silence;

    protected override WebRequest CreateRequest()
    {
        // With HEAD, the request only checks that the local file exists. Open reads it afterwards.
        if (IsLocal) return new(HttpMethod.Head, Path.GetFullPath(IsCached ? cache.PathOf(hash) : url));
        part = cache.NewPart();
        return new(HttpMethod.Get, url) { SaveTo = part, SaveLength = fileSize };
    }

    /// <summary>Opens the package. Runs on a background thread.</summary>
    private AssetPackage? Open()
    {
        try
        {
            return IsCached ? cache.Open(hash) : IsLocal ? AssetPackage.Open(url) : AddToCache();
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            problem = exception.Message;
            return null;
        }
    }

    private AssetPackage AddToCache()
    {
        if (!File.Exists(part)) throw new InvalidDataException($"The server has no good answer for {url}.");
        try
        {
            // The cache must not store a wrong package under this hash, because it would be used instead of the right one from then on.
            if (AssetPackage.Check(part) != hash && hash != 0) throw new InvalidDataException($"The server has sent another package for {url}.");
            return AssetPackage.Open(hash == 0 ? part : cache.Add(hash, part));
        }
        finally
        {
            // Deletes a rejected package. A good one has been moved to the cache or, without a hash, is open: it can be read even after its file is
            // deleted.
            File.Delete(part);
        }
    }
}
