using System.Text;

namespace Tivane.Tests.Scenes;

/// <summary>Assets written in a test.</summary>
internal sealed class TextFiles : Dictionary<string, string>, IAssetSource
{
    public IEnumerable<string> Paths => Keys;

    public bool Has(string path) => ContainsKey(path);

    public byte[] Read(string path) => Encoding.UTF8.GetBytes(this[path]);
}
