namespace Tivane.Engine;

/// <summary>A record of settings in a file of its own: an element named after its class, whose attributes are its fields.</summary>
public abstract class DataAsset : Asset
{
    public const string Extension = ".asset";

    /// <summary>A copy that can be changed without changing the asset.</summary>
    public DataAsset Copy() => (DataAsset)MemberwiseClone();
}
