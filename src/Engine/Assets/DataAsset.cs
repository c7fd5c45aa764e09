namespace Tivane.Engine;

/// <summary>A record of settings in a file of its own: an element named after its class, whose attributes are its fields.</summary>
public abstract class DataAsset : Asset
{
    public const string Extension = ".asset";

    public static DataAsset Read(string path, byte[] bytes)
    {
        var reader = new ObjectReader(GameContent.Instance);
        var settings = reader.ReadSettings(path, SceneText.Read(path, bytes));
        if (settings is null || reader.Errors.Count > 0) throw new SceneFormatException(reader.Errors);
        var asset = settings.Make(default);
        typeof(Asset).GetProperty(nameof(Path))!.SetValue(asset, path);
        return (DataAsset)asset;
    }

    /// <summary>A copy that can be changed without changing the asset.</summary>
    public DataAsset Copy() => (DataAsset)MemberwiseClone();
}
