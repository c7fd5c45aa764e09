namespace Tivane.Engine;

/// <summary>A place from which assets are loaded, such as the folder of built-in content or a downloaded package.</summary>
public interface IAssetSource
{
    IEnumerable<string> Paths { get; }

    bool Has(string path);

    byte[] Read(string path);
}
