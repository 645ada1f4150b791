using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Enciphers the player's progress, downloaded levels and lists of the makers' other games, and the names under which
/// those levels are stored.
/// </summary>
public static class DataEncryptor
{
    private const int KeyLength = 32;

    private static byte[]? knownKey;

    /// <summary>
    /// False if the build values are missing or cut. May be asked on any thread, also before there is a stage.
    /// </summary>
    public static bool HasKey => ReadKey() is not null;

    public static string Encrypt(string text)
    {
        if (ReadKey() is not { } key)
            return text;
        using var cipher = CreateCipher(key);
        return Convert.ToBase64String(cipher.EncryptEcb(Encoding.UTF8.GetBytes(text), PaddingMode.PKCS7));
    }

    /// <summary>
    /// For large files: makes a method that writes what <see cref="Encrypt"/> makes of a text, without ever holding the
    /// whole of it. It may run on another thread.
    /// </summary>
    /// <param name="write">Writes the plain text.</param>
    public static Action<Stream> MakeEncryptingWriter(Action<Stream> write)
    {
        if (ReadKey() is not { } key)
            return write;
        return file =>
        {
            using var cipher = CreateCipher(key);
            using var letters = new CryptoStream(
                file,
                new ToBase64Transform(),
                CryptoStreamMode.Write,
                leaveOpen: true
            );
            using var secret = new CryptoStream(
                letters,
                cipher.CreateEncryptor(),
                CryptoStreamMode.Write,
                leaveOpen: true
            );
            write(secret);
        };
    }

    /// <summary>
    /// Text that is not Base64 comes back as it is, such as a document that was never enciphered. Throws on Base64 that
    /// cannot be deciphered.
    /// </summary>
    public static string Decrypt(string text)
    {
        byte[] data;
        try
        {
            data = Convert.FromBase64String(text);
        }
        catch (FormatException)
        {
            return text;
        }

        if (ReadKey() is not { } key)
            return text;
        using var cipher = CreateCipher(key);
        return Encoding.UTF8.GetString(cipher.DecryptEcb(data, PaddingMode.PKCS7));
    }

    /// <summary>
    /// In the mode ECB equal texts give equal results, without which no stored name could be found. The files have the
    /// same mode since the first version, and must stay readable.
    /// </summary>
    private static Aes CreateCipher(byte[] key)
    {
        var cipher = Aes.Create();
        cipher.Key = key;
        cipher.Mode = CipherMode.ECB;
        return cipher;
    }

    /// <summary>The name under which a downloaded level is stored, or the folder of such levels.</summary>
    public static string GetStoredName(string name) => Encrypt(name).Replace('/', '#');

    /// <summary>
    /// The key is a build value. All builds need the same one, or an update could not read the files. Without one,
    /// files are written as plain text.
    /// </summary>
    private static byte[]? ReadKey()
    {
        if (knownKey is not null)
            return knownKey;
        var values = GameData.Load<BuildValues>("VerificationData")?.All;
        var key = Encoding.UTF8.GetBytes(values?.Find(value => value.Name == "DataFileKey")?.Value ?? "");
        if (key.Length == KeyLength)
            return knownKey = key;
        Log.ErrorOnce(
            $"The build value \"DataFileKey\" must have {KeyLength} letters: without it nothing is enciphered"
        );
        return null;
    }
}
