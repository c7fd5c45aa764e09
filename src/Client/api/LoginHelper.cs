using System.Security.Cryptography;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The file that remembers the guest account. Each server environment has its own.</summary>
public static class LoginHelper
{
    public const string SpAuthenticationDataPrefix = "sp-";

    public static string EncryptKey => ConfigService.Instance.Config.LoginEncryptKey;

    public static string EncryptIv => ConfigService.Instance.Config.LoginEncryptIv;

    /// <param name="environment">The environment's name.</param>
    public static string GetSpAuthenticationDataPath(string environment) =>
        $"{Game.Storage.Folder}/{SpAuthenticationDataPrefix}{EncryptHelper.Md5hex(environment)}";

    public static bool IsExistsSpAuthenticationData(string path) => Path.Exists(path);

    /// <summary>Nothing when the file doesn't decrypt, or a folder lies in its place.</summary>
    /// <exception cref="IOException">The file can't be read.</exception>
    /// <exception cref="Exception">It holds something else.</exception>
    public static LoginService.SpAuthenticationData? LoadSpAuthenticationData(string path)
    {
        if (Directory.Exists(path)) return null;
        var encrypted = File.ReadAllBytes(path);
        byte[]? bytes;
        try
        {
            bytes = EncryptHelper.Decrypt(encrypted, EncryptKey, EncryptIv);
        }
        catch (CryptographicException)
        {
            return null;
        }
        return bytes is null ? null : NrbfReader.Read<LoginService.SpAuthenticationData>(bytes, ignoresOtherMembers: true);
    }

    /// <summary>Leaves the old file or the new one, never a part.</summary>
    /// <exception cref="IOException">It can't be written.</exception>
    public static void SaveSpAuthenticationData(string path, LoginService.SpAuthenticationData data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Storage.Write(path, EncryptHelper.Encrypt(NrbfWriter.Write(data), EncryptKey, EncryptIv));
    }
}
