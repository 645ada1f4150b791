using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Banners of other games that were saved into the player's folder "Banners". One of them is chosen by chance, and once
/// the player has clicked on it, none of its game is shown any more. Only the scene "HouseAds" uses them; other
/// editions of the game show them to players.
/// </summary>
internal sealed class FolderBanners
{
    internal List<FolderBanner> All { get; } = [];

    /// <summary>The banner that is shown; null if there is none to show.</summary>
    internal FolderBanner? Current { get; private set; }

    /// <param name="picture">The content of a picture file.</param>
    /// <param name="filename">Its name, such as "Moth Post-big-EN-1.png": the game, the size, the language, and the
    /// banner's id.</param>
    internal void Save(byte[] picture, string filename)
    {
        if (Stage.Current.DataFolder is not { } data || !SafeNames.IsFileName(filename))
            return;
        var folder = Path.Combine(data, GamePictureFolder.Name);
        try
        {
            SafeFile.WriteOver(Path.Combine(folder, filename), picture);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{GamePictureFolder.Name}/{filename} cannot be kept: {e.Message}");
        }

        if (Directory.Exists(folder))
            ReadAll(folder);
    }

    private void ReadAll(string folder)
    {
        var files = Directory.GetFiles(folder).Select(path => Path.GetFileName(path));
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            var nameParts = Path.GetFileNameWithoutExtension(file).Trim().Split('-');
            if (nameParts is not [var title, var size, _, var id, ..])
                continue;
            if (IsKnownToPlayer(title) || GamePictureFolder.Read(folder, file) is not { } picture)
                continue;
            var banner = FindOrAdd(id, title);
            if (size == "big")
                banner.BigBanner = picture;
            else
                banner.SmallBanner = picture;
        }
    }

    /// <summary>Whether the player has installed a game or clicked on a banner of it.</summary>
    private static bool IsKnownToPlayer(string title)
    {
        var game = title.ToUpperInvariant();
        return InstalledGames.Codes.Split(',').Contains(game) || Settings.GetInt(InstalledGames.ClickedKey(game)) != 0;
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
        Current = complete.Count > 0 ? complete[Stage.Current.Random.Next(complete.Count)] : null;
    }

    /// <summary>The player has clicked on the current banner: one of another game takes its place.</summary>
    internal void ReplaceClickedBanner()
    {
        All.RemoveAll(banner => banner.GameTitle == Current?.GameTitle);
        PickCurrent();
    }
}
