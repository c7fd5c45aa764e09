namespace Tivane.Engine;

/// <summary>A place that assets come from: the folder of built-in content, later also a downloaded package.</summary>
public interface IAssetSource
{
    IEnumerable<string> Paths { get; }

    bool Has(string path);

    byte[] Read(string path);
}
