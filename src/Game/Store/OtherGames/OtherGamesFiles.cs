using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists and pictures of other games in the player's folder: texts enciphered, pictures back to front. All of it for the worker;
/// what has been read there is shown under <see cref="NameOf"/>.
/// </summary>
internal sealed class OtherGamesFiles
{
    internal const string Folder = "SpotAdData", Icons = "Icon", Banners = "Banner", RoundIcons = "RoundIcon", WideIcons = "LandscapeIcon";

    /// <summary>All folders in it.</summary>
    internal static readonly string[] Kinds = ["CSV", Icons, Banners, RoundIcons, WideIcons];

    private const int MostBytes = 4 << 20;

    private readonly string? root;
    private readonly Lock writing = new();

    /// <summary>Without a data folder they live here.</summary>
    private readonly ConcurrentDictionary<string, byte[]> memory = [];

    private readonly ConcurrentDictionary<string, string> names = [];

    /// <param name="dataFolder">The player's.</param>
    internal OtherGamesFiles(string? dataFolder)
    {
        root = dataFolder is null ? null : Path.Combine(dataFolder, Folder);
        // The key of the cipher stands in the scene, where no worker may look.
        DataEncryptor.Encrypt("");
    }

    internal string? ReadText(string path)
    {
        if (Read(path) is not { } data) return null;
        try
        {
            return DataEncryptor.Decrypt(Encoding.UTF8.GetString(data));
        }
        catch (CryptographicException)
        {
            Log.Warn($"{Folder}/{path} is damaged and fetched again");
            return null;
        }
    }

    internal bool WriteText(string path, string text) => Write(path, Encoding.UTF8.GetBytes(DataEncryptor.Encrypt(text)));

    /// <summary>The name under which a picture can be shown; none before it has been read.</summary>
    internal string? NameOf(string kind, string file) => names.GetValueOrDefault($"{kind}/{file}");

    /// <returns>False if there is no such picture, or a broken one.</returns>
    internal bool ReadPicture(string kind, string file)
    {
        var path = $"{kind}/{file}";
        if (names.ContainsKey(path)) return true;
        if (!OtherGame.IsFileName(file) || Read(path) is not { } data) return false;
        Array.Reverse(data);
        return Show(path, data);
    }

    /// <returns>False for what is no picture, or a huge one: it is not kept.</returns>
    internal bool KeepPicture(string kind, string file, byte[] data)
    {
        var path = $"{kind}/{file}";
        if (!OtherGame.IsFileName(file) || data.Length > MostBytes || !Show(path, data)) return false;
        var stored = (byte[])data.Clone();
        Array.Reverse(stored);
        return Write(path, stored);
    }

    private bool Show(string path, byte[] data)
    {
        if (PictureCatalog.AddVersion(path, data) is not { } name) return false;
        names[path] = name;
        return true;
    }

    private byte[]? Read(string path)
    {
        if (root is null) return memory.TryGetValue(path, out var kept) ? (byte[])kept.Clone() : null;
        try
        {
            var file = new FileInfo(Path.Combine(root, path));
            return file.Exists && file.Length <= MostBytes ? File.ReadAllBytes(file.FullName) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{path} cannot be read: {e.Message}");
            return null;
        }
    }

    private bool Write(string path, byte[] data)
    {
        if (root is null)
        {
            memory[path] = data;
            return true;
        }

        var file = Path.Combine(root, path);
        try
        {
            lock (writing) SafeFile.WriteOver(file, data);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{path} cannot be kept: {e.Message}");
            return false;
        }
    }
}
