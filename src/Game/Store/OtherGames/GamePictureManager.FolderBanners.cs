using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A banner of another game in two sizes, each as the name by which a view can show it; null if its file is missing.
/// </summary>
public sealed class FolderBanner(string bannerId, string gameTitle)
{
    public string BannerId => bannerId;

    public string GameTitle => gameTitle;

    public string? BigBanner { get; internal set; }

    public string? SmallBanner { get; internal set; }
}

/// <summary>
/// Chooses by chance among banners that were saved into the folder "Banners", and shows none of a game any more once
/// the player has clicked on one. No screen of this edition shows them, only the scene "HouseAds".
/// </summary>
public sealed partial class GamePictureManager
{
    public List<FolderBanner> FolderBanners { get; } = [];

    /// <summary>The banner whose turn it is; null if there is none to show.</summary>
    public FolderBanner? CurrentBanner { get; private set; }

    /// <param name="picture">The content of a picture file.</param>
    /// <param name="filename">Its name, such as "Moth Post-big-EN-1.png": the game, the size, the language, and the
    /// banner's id.</param>
    public void SaveBanner(byte[] picture, string filename)
    {
        if (Stage.Current.DataFolder is not { } data || !OtherGame.IsFileName(filename))
            return;
        try
        {
            SafeFile.WriteOver(Path.Combine(data, Folder, filename), picture);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{filename} cannot be kept: {e.Message}");
        }

        LoadBanners(Path.Combine(data, Folder));
    }

    private void LoadBanners(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (
            var file in Directory.GetFiles(folder).Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)
        )
        {
            if (Path.GetFileNameWithoutExtension(file).Trim().Split('-') is not [var title, var size, _, var id, ..])
                continue;
            if (IsKnownToPlayer(title) || ReadPicture(folder, file) is not { } picture)
                continue;
            var banner = FolderBanners.Find(one => one.BannerId == id && one.GameTitle == title);
            if (banner is null)
                FolderBanners.Add(banner = new FolderBanner(id, title));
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
        return UserProfile.Instance.OtherInstalledGames.Split(',').Contains(game)
            || Settings.GetInt(UserProfile.ClickedKey(game)) != 0;
    }

    /// <summary>The player has clicked on the current banner: another game takes its place.</summary>
    public void RemoveClickedBanner()
    {
        FolderBanners.RemoveAll(banner => banner.GameTitle == CurrentBanner?.GameTitle);
        PickBanner();
    }

    public void PickBanner()
    {
        var complete = FolderBanners.FindAll(banner => banner is { BigBanner: not null, SmallBanner: not null });
        CurrentBanner = complete.Count > 0 ? complete[Stage.Current.Random.Next(complete.Count)] : null;
    }
}
