using System.Text;

namespace Tivane.Tests.Scenes;

/// <summary>Asset files whose text is written in the test.</summary>
internal sealed class TextFiles : Dictionary<string, string>, IAssetSource
{
    public IEnumerable<string> Paths => Keys;

    public bool Has(string path) => ContainsKey(path);

    public byte[] Read(string path) => Encoding.UTF8.GetBytes(this[path]);
}
