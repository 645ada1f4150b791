using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Banners of other games that were saved into the player's folder "Banners". One of them is chosen by chance, and once
/// the player has clicked on it, none of its game is shown until the folder is read again.
/// </summary>
internal sealed class FolderBanners
{
    internal List<FolderBanner> All { get; } = [];

    /// <summary>The banner that is shown; null if there is none to show.</summary>
    internal FolderBanner? Current { get; private set; }

    /// <param name="picture">The content of a picture file.</param>
    /// <param name="filename">Its name, such as "Moth Post-big-EN-1.png": the game, the size, the language, and the
    /// banner's id. None of them may have a hyphen itself.</param>
    internal static void Save(byte[] picture, string filename)
    {
        if (GamePictureFolder.PlayerFolder is not { } folder || !SafeNames.IsFileName(filename))
            return;
        try
        {
            SafeFile.WriteWithoutBackup(Path.Combine(folder, filename), picture);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{GamePictureFolder.Name}/{filename} cannot be kept: {e.Message}");
        }
    }

    /// <summary>
    /// Reads all banners, except those of games that the player has installed. A stored click would exclude a game,
    /// too, but nothing stores one.
    /// </summary>
    internal void ReadFolder()
    {
        All.Clear();
        if (GamePictureFolder.PlayerFolder is not { } folder || !Directory.Exists(folder))
            return;
        foreach (var path in Directory.GetFiles(folder).Order(StringComparer.Ordinal))
            ReadPicture(folder, Path.GetFileName(path));
    }

    /// <param name="file">A name as in <see cref="Save"/>. Files with other names are no banners.</param>
    private void ReadPicture(string folder, string file)
    {
        if (Path.GetFileNameWithoutExtension(file).Trim().Split('-') is not [var title, var size, _, var id, ..])
            return;
        if (IsKnownToPlayer(title) || GamePictureFolder.Read(folder, file) is not { } picture)
            return;
        var banner = FindOrAdd(id, title);
        if (size == "big")
            banner.BigPicture = picture;
        else
            banner.SmallPicture = picture;
    }

    private static bool IsKnownToPlayer(string title)
    {
        var code = title.ToUpperInvariant();
        return InstalledGames.IsOnAnyDevice(code) || Settings.GetInt(InstalledGames.ClickedKey(code)) != 0;
    }

    private FolderBanner FindOrAdd(string id, string title)
    {
        var banner = All.Find(one => one.BannerId == id && one.GameTitle == title);
        if (banner is null)
        {
            banner = new FolderBanner(id, title);
            All.Add(banner);
        }

        return banner;
    }

    internal void PickCurrent()
    {
        var complete = All.FindAll(banner => banner.IsComplete);
        Current = complete.Count > 0 ? Chance.Pick(complete) : null;
    }

    /// <summary>The player has clicked on the current banner: one of another game takes its place.</summary>
    internal void ReplaceClickedBanner()
    {
        All.RemoveAll(banner => banner.GameTitle == Current?.GameTitle);
        PickCurrent();
    }
}
