using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores the short films about other games, their pictures and the list of them in a folder on this device.
/// </summary>
internal sealed class HouseVideoFiles
{
    internal const string Folder = "VideoAdsWSA";

    private readonly string root;

    /// <param name="dataFolder">The player's folder. If they have none, the files go where the system keeps temporary
    /// ones.</param>
    internal HouseVideoFiles(string? dataFolder)
    {
        dataFolder ??= Directory.CreateTempSubdirectory("pelloria-videos-").FullName;
        root = Path.Combine(dataFolder, Folder);
        Directory.CreateDirectory(root);
    }

    internal string PathOf(string file) => Path.Combine(root, file);

    internal bool Exists(string file) => File.Exists(PathOf(file));

    /// <returns>Null if there is no such file, or if it cannot be read.</returns>
    internal byte[]? Read(string file)
    {
        try
        {
            return Exists(file) ? File.ReadAllBytes(PathOf(file)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{file} cannot be read: {e.Message}");
            return null;
        }
    }

    internal bool Write(string file, byte[] data)
    {
        try
        {
            SafeFile.WriteWithoutBackup(PathOf(file), data);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{file} cannot be kept: {e.Message}");
            return false;
        }
    }

    internal void Delete(string file) => SafeFile.RetryWhileLocked(() => File.Delete(PathOf(file)));

    /// <summary>Reads a text that <see cref="WriteText"/> has enciphered.</summary>
    /// <returns>Null if it is missing or damaged.</returns>
    internal string? ReadText(string file)
    {
        try
        {
            return Read(file) is { } data ? DataEncryptor.Decrypt(Encoding.UTF8.GetString(data)) : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    internal void WriteText(string file, string text) =>
        Write(file, Encoding.UTF8.GetBytes(DataEncryptor.Encrypt(text)));
}
