using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace QIR.CORVANTE;

/// <summary>
/// AES encryption with key and initialisation vector given as texts, and MD5 hashes as text. The length of the key text (16, 24 or 32 bytes) selects
/// AES-128, -192 or -256, whatever key size is passed. Equal inputs give equal results, and manipulated data isn't detected.
/// </summary>
public static class EncryptHelper
{
    public const int DefaultBlockSize = 128;
    public const int DefaultKeySize = 256;
    public const CipherMode DefaultCipherMode = CipherMode.CBC;
    public const PaddingMode DefaultPaddingMode = PaddingMode.PKCS7;

    /// <summary>Encrypts the bytes. Returns null for null and for an empty array.</summary>
    /// <exception cref="CryptographicException">The key or the initialisation vector has a length that AES doesn't support.</exception>
    public static byte[]? Encrypt(byte[]? bytes, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode)
    {
        if (bytes is not { Length: > 0 }) return null;
        using var aes = Create(key, iv, blockSize, keySize, cipherMode, paddingMode);
        using var encryptor = aes.CreateEncryptor();
        return encryptor.TransformFinalBlock(bytes, 0, bytes.Length);
    }

    /// <summary>Decrypts the bytes. Returns null for null and for an empty array.</summary>
    /// <exception cref="CryptographicException">The bytes are damaged, or were encrypted with another key.</exception>
    public static byte[]? Decrypt(byte[]? bytes, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode)
    {
        if (bytes is not { Length: > 0 }) return null;
        using var aes = Create(key, iv, blockSize, keySize, cipherMode, paddingMode);
        using var decryptor = aes.CreateDecryptor();
        return decryptor.TransformFinalBlock(bytes, 0, bytes.Length);
    }

    /// <summary>Encrypts a text as UTF-8, and returns the result as Base64.</summary>
    public static string? Encrypt(string? text, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode) =>
        Encrypt(Encoding.UTF8.GetBytes(text ?? ""), key, iv, blockSize, keySize, cipherMode, paddingMode) is { } bytes ? Convert.ToBase64String(bytes) : null;

    /// <summary>Decrypts the bytes that the Base64 text stands for.</summary>
    public static byte[]? Decrypt(string? text, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode) =>
        Decrypt(Convert.FromBase64String(text ?? ""), key, iv, blockSize, keySize, cipherMode, paddingMode);

    /// <summary>Returns the MD5 hash as 32 lower-case hexadecimal digits.</summary>
    public static string Md5hex(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    public static string Md5hex(string text) => Md5hex(Encoding.UTF8.GetBytes(text));

    /// <summary>Returns the current time of the device's clock as text: Unix seconds with decimals.</summary>
    public static string GetNonce() => (Game.Time.Source.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds.ToString(CultureInfo.InvariantCulture);

    public static string GenerateKey(string privatekey, string publickey, string nonce) => Md5hex(privatekey + publickey + nonce);

    private static Aes Create(string key, string iv, int blockSize, int keySize, CipherMode cipherMode, PaddingMode paddingMode)
    {
        var aes = Aes.Create();
        aes.BlockSize = blockSize;
        aes.KeySize = keySize;
        aes.Mode = cipherMode;
        aes.Padding = paddingMode;
        aes.Key = Encoding.UTF8.GetBytes(key);
        aes.IV = Encoding.UTF8.GetBytes(iv);
        return aes;
    }
}
