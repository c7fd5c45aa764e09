using System.Security.Cryptography;
using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>Calculates hashes that are compared to find out whether something has changed since the last build.</summary>
public static class Fingerprint
{
    public static string Of(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes), 0, 16);

    /// <summary>Returns one hash of several files and their names.</summary>
    public static string Of(IEnumerable<(string Name, byte[] Bytes)> files) =>
        Of(Encoding.UTF8.GetBytes(string.Join('\n', files.Select(static file => $"{file.Name} {Of(file.Bytes)}"))));

    /// <summary>
    /// Returns an id of the compiled assembly that contains the type. It changes whenever any code in that assembly changes, because the compiler
    /// derives the id from the sources.
    /// </summary>
    public static string OfCodeWith(Type type) => type.Module.ModuleVersionId.ToString("N");
}
