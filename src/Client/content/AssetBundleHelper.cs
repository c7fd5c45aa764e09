using System.Text.RegularExpressions;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

public static class AssetBundleHelper
{
    /// <summary>Every asset path of the index in which the pattern is found anywhere.</summary>
    public static IEnumerable<string> GetFilepathRegex(AssetIndex assetIndex, string pattern) => assetIndex.FileIndex.Keys.Where(path => Regex.IsMatch(path, pattern));
}
