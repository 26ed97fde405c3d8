/*
 * Encrypts and decrypts text or bytes with a key derived from a password and a salt. All variants
 * end in Run, which sets up the cipher and turns a cryptographic failure into a warning and null.
 */
using System.Security.Cryptography;
using System.Text;

namespace Nookery.Game;

/// <summary>The cipher of the encrypted files: AES-256 in CBC mode. Stored files depend on every detail of it.</summary>
public static class EncryptionHelper
{
    /// <summary>
    /// Text is turned into UTF-16 bytes, and Decrypt must read it back the same way.
    /// </summary>
    public static byte[]? Encrypt(string dataToEncrypt, string password, string salt) =>
        Encrypt(Encoding.Unicode.GetBytes(dataToEncrypt), password, salt);

    public static byte[]? Encrypt(byte[] data, string password, string salt) => Run(password, salt, (aes, iv) => aes.EncryptCbc(data, iv));

    /// <summary>Empty after a failure.</summary>
    public static string Decrypt(byte[] dataToDecrypt, string password, string salt) =>
        Encoding.Unicode.GetString(DecryptToByte(dataToDecrypt, password, salt) ?? []);

    public static byte[]? DecryptToByte(byte[] dataToDecrypt, string password, string salt) =>
        Run(password, salt, (aes, iv) => aes.DecryptCbc(dataToDecrypt, iv));

    public static Task<string> DecryptAsync(byte[] dataToDecrypt, string password, string salt) =>
        Background.Run(() => Decrypt(dataToDecrypt, password, salt));

    static byte[]? Run(string password, string salt, Func<Aes, byte[], byte[]> work)
    {
        try
        {
            using var aes = Aes.Create();
            // 1000 rounds give 32 bytes, the key length of AES-256.
            aes.Key = Rfc2898DeriveBytes.Pbkdf2(password, Encoding.Unicode.GetBytes(salt), 1000, HashAlgorithmName.SHA1, 32);
            // The IV is the first 16 bytes of the key, so decryption derives it again and the
            // output does not carry it.
            return work(aes, aes.Key[..16]);
        }
        catch (CryptographicException error)
        {
            // A wrong password usually ends here, as a padding error.
            Log.Warning(error.ToString());
            return null;
        }
    }
}
