using System.Security.Cryptography;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Reads and writes the file with the saved login of the guest account. There is a separate file for each server environment.</summary>
public static class LoginHelper
{
    public const string SpAuthenticationDataPrefix = "sp-";

    public static string EncryptKey => ConfigService.Instance.Config.LoginEncryptKey;

    public static string EncryptIv => ConfigService.Instance.Config.LoginEncryptIv;

    /// <param name="environment">The name of the server environment to which the login belongs.</param>
    public static string GetSpAuthenticationDataPath(string environment) =>
        $"{Game.Storage.Folder}/{SpAuthenticationDataPrefix}{EncryptHelper.Md5hex(environment)}";

    public static bool IsExistsSpAuthenticationData(string path) => Path.Exists(path);

    /// <summary>Loads the saved login. Returns null if the file can't be decrypted, or if there is a folder in its place.</summary>
    /// <exception cref="IOException">The file can't be read.</exception>
    /// <exception cref="Exception">The decrypted file contains no valid login.</exception>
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

    /// <summary>Saves the login. If saving is interrupted, the old file remains complete.</summary>
    /// <exception cref="IOException">The file can't be written.</exception>
    public static void SaveSpAuthenticationData(string path, LoginService.SpAuthenticationData data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Storage.Write(path, EncryptHelper.Encrypt(NrbfWriter.Write(data), EncryptKey, EncryptIv));
    }
}
