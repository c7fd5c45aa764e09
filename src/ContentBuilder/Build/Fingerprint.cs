using System.Security.Cryptography;
using System.Text;

namespace Tivane.ContentBuilder;

/// <summary>Short texts that differ when what they stand for does.</summary>
public static class Fingerprint
{
    public static string Of(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes), 0, 16);

    /// <summary>Of files with their names.</summary>
    public static string Of(IEnumerable<(string Name, byte[] Bytes)> files) =>
        Of(Encoding.UTF8.GetBytes(string.Join('\n', files.Select(static file => $"{file.Name} {Of(file.Bytes)}"))));

    /// <summary>
    /// Of all code in a type's assembly. Nobody can tell from it what a changed line of code alters, but as long as it is the same there is
    /// nothing to ask: the compiler gives equal sources an equal module id.
    /// </summary>
    public static string OfCodeWith(Type type) => type.Module.ModuleVersionId.ToString("N");
}
