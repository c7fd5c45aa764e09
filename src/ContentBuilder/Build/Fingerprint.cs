using System.Security.Cryptography;

namespace Tivane.ContentBuilder;

/// <summary>Short texts that differ when what they stand for does.</summary>
public static class Fingerprint
{
    public static string Of(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes), 0, 16);

    /// <summary>
    /// Of all code in a type's assembly. Nobody can tell which drawing a changed line of code alters, so all of them count as changed; the
    /// compiler gives equal sources an equal module id.
    /// </summary>
    public static string OfCodeWith(Type type) => type.Module.ModuleVersionId.ToString("N");
}
