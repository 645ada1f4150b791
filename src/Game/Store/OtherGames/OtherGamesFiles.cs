using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores the downloaded lists and pictures of the maker's other games in the player's folder: texts enciphered,
/// pictures with their bytes in reverse order. All methods that touch a file may take long and are meant for the
/// background. A picture that was read there can be shown by its <see cref="NameOf"/>.
/// </summary>
internal sealed class OtherGamesFiles
{
    internal const string Folder = "SpotAdData";

    /// <summary>The folders for pictures, one for each kind.</summary>
    internal const string Icons = "Icon",
        Banners = "Banner",
        RoundIcons = "RoundIcon",
        WideBanners = "LandscapeIcon";

    /// <summary>All folders in <see cref="Folder"/>.</summary>
    internal static readonly string[] Subfolders = ["CSV", Icons, Banners, RoundIcons, WideBanners];

    /// <summary>Holds nothing until <see cref="Open"/> has been called.</summary>
    private OtherGamesStorage storage = new(root: null);

    /// <summary>The names by which pictures can be shown, by their paths.</summary>
    private readonly ConcurrentDictionary<string, string> names = [];

    /// <summary>Must be called before anything is read or written.</summary>
    /// <param name="dataFolder">The player's folder; null if nothing is stored.</param>
    internal void Open(string? dataFolder) =>
        storage = new OtherGamesStorage(dataFolder is null ? null : Path.Combine(dataFolder, Folder));

    /// <returns>Null if there is no such file, or a damaged one.</returns>
    internal string? ReadText(string path)
    {
        if (storage.Read(path) is not { } data)
            return null;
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

    internal bool WriteText(string path, string text) =>
        storage.Write(path, Encoding.UTF8.GetBytes(DataEncryptor.Encrypt(text)));

    /// <summary>The name by which a picture can be shown; null before it has been read.</summary>
    internal string? NameOf(string folder, string file) => names.GetValueOrDefault($"{folder}/{file}");

    /// <returns>False if there is no such picture, or a broken one.</returns>
    internal bool TryReadPicture(string folder, string file)
    {
        var path = $"{folder}/{file}";
        if (names.ContainsKey(path))
            return true;
        if (!SafeNames.IsFileName(file) || storage.Read(path) is not { } data)
            return false;
        Array.Reverse(data);
        return TryAddPicture(path, data);
    }

    /// <returns>False for anything but a picture, and for a huge one: it is not kept.</returns>
    internal bool TryStorePicture(string folder, string file, byte[] data)
    {
        var path = $"{folder}/{file}";
        if (!SafeNames.IsFileName(file) || data.Length > OtherGamesStorage.MaxBytes || !TryAddPicture(path, data))
            return false;
        var stored = (byte[])data.Clone();
        Array.Reverse(stored);
        return storage.Write(path, stored);
    }

    /// <summary>Makes a picture ready to be shown.</summary>
    /// <returns>False for anything but a picture.</returns>
    private bool TryAddPicture(string path, byte[] data)
    {
        if (PictureCatalog.AddVersion(path, data) is not { } name)
            return false;
        names[path] = name;
        return true;
    }
}
