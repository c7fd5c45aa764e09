namespace Tivane.Engine;

/// <summary>Settings stored in an XML file of their own. The root element has the name of the class, and its attributes are the fields.</summary>
public abstract class DataAsset : Asset
{
    public const string Extension = ".asset";

    public static DataAsset Read(string path, byte[] bytes)
    {
        var reader = new ObjectReader(GameContent.Instance);
        var settings = reader.ReadSettings(path, SceneText.Read(path, bytes));
        if (settings is null || reader.Errors.Count > 0) throw new SceneFormatException(reader.Errors);
        var asset = settings.Make(default);
        // Path is init-only, so it has to be set by reflection.
        typeof(Asset).GetProperty(nameof(Path))!.SetValue(asset, path);
        return (DataAsset)asset;
    }

    /// <summary>Returns a copy whose fields can be changed without affecting the cached asset.</summary>
    public DataAsset Copy() => (DataAsset)MemberwiseClone();
}
