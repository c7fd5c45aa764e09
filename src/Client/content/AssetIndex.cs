namespace QIR.CORVANTE.AssetBundleBuilder;

/// <summary>Describes every asset package that the content server offers.</summary>
public sealed class AssetIndex
{
    /// <summary>Which package holds an asset, by the asset's path.</summary>
    public Dictionary<string, Manifest> FileIndex { get; } = [];

    public sealed class Manifest;
}
