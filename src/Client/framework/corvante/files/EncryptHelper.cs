using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace QIR.CORVANTE;

/// <summary>
/// AES with its key and initialisation vector given as texts, and MD5 as text. A key of 16, 24 or 32 bytes makes it AES-128, -192 or -256,
/// whatever key size is asked for. The same texts always give the same result, and nothing in it tells whether it was tampered with.
/// </summary>
public static class EncryptHelper
{
    public const int DefaultBlockSize = 128;
    public const int DefaultKeySize = 256;
    public const CipherMode DefaultCipherMode = CipherMode.CBC;
    public const PaddingMode DefaultPaddingMode = PaddingMode.PKCS7;

    /// <summary>Nothing gives nothing.</summary>
    /// <exception cref="CryptographicException">The key or the vector has a length that AES doesn't know.</exception>
    public static byte[]? Encrypt(byte[]? bytes, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode)
    {
        if (bytes is not { Length: > 0 }) return null;
        using var aes = Create(key, iv, blockSize, keySize, cipherMode, paddingMode);
        using var encryptor = aes.CreateEncryptor();
        return encryptor.TransformFinalBlock(bytes, 0, bytes.Length);
    }

    /// <summary>Nothing gives nothing.</summary>
    /// <exception cref="CryptographicException">The bytes are damaged, or the key is not theirs.</exception>
    public static byte[]? Decrypt(byte[]? bytes, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode)
    {
        if (bytes is not { Length: > 0 }) return null;
        using var aes = Create(key, iv, blockSize, keySize, cipherMode, paddingMode);
        using var decryptor = aes.CreateDecryptor();
        return decryptor.TransformFinalBlock(bytes, 0, bytes.Length);
    }

    /// <summary>The text's UTF-8 form, encrypted, as Base64.</summary>
    public static string? Encrypt(string? text, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode) =>
        Encrypt(Encoding.UTF8.GetBytes(text ?? ""), key, iv, blockSize, keySize, cipherMode, paddingMode) is { } bytes ? Convert.ToBase64String(bytes) : null;

    /// <summary>The bytes behind a Base64 text.</summary>
    public static byte[]? Decrypt(string? text, string key, string iv, int blockSize = DefaultBlockSize, int keySize = DefaultKeySize,
        CipherMode cipherMode = DefaultCipherMode, PaddingMode paddingMode = DefaultPaddingMode) =>
        Decrypt(Convert.FromBase64String(text ?? ""), key, iv, blockSize, keySize, cipherMode, paddingMode);

    /// <summary>32 lower-case digits.</summary>
    public static string Md5hex(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    public static string Md5hex(string text) => Md5hex(Encoding.UTF8.GetBytes(text));

    /// <summary>The device's Unix time in seconds, with its fraction.</summary>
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
