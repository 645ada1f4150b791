using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A banner from the folder, in two sizes.</summary>
public sealed class FolderBanner(string bannerId, string gameTitle)
{
    public string BannerId { get; } = bannerId;

    public string GameTitle { get; } = gameTitle;

    /// <summary>Names under which they can be shown; none if there is no such file.</summary>
    public string? BigBanner, SmallBanner;
}

/// <summary>
/// Another edition lays banners of its own into the folder, and shows one of them after the other until the player has clicked on
/// them. Their files say what they are: "GAME-big-EN-1.png" has the game's name first, and the banner's number in the fourth place.
/// </summary>
public sealed partial class GamePictureManager
{
    private const string Big = "big";

    public List<FolderBanner> FolderBanners { get; } = [];

    /// <summary>The one whose turn it is.</summary>
    public FolderBanner? CurrentBanner { get; private set; }

    /// <param name="picture">A whole picture file.</param>
    /// <param name="filename">Its name in the folder.</param>
    public void SaveBanner(byte[] picture, string filename)
    {
        if (Stage.Current.DataFolder is not { } data || !OtherGame.IsFileName(filename)) return;
        try
        {
            SafeFile.WriteOver(Path.Combine(data, Folder, filename), picture);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{filename} cannot be kept: {e.Message}");
        }

        LoadBanners(Folder);
    }

    /// <summary>Games that the player has, or has clicked on, are passed over.</summary>
    public void LoadBanners(string folderName)
    {
        if (Stage.Current.DataFolder is not { } data || Path.Combine(data, folderName) is var folder && !Directory.Exists(folder)) return;
        var installed = UserProfile.Instance.OtherInstalledGames.Split(',');
        foreach (var file in Directory.GetFiles(folder).Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal))
        {
            if (Path.GetFileNameWithoutExtension(file).Trim().Split('-') is not [var title, _, _, var id, ..]) continue;
            var game = title.ToUpperInvariant();
            if (installed.Contains(game) || Settings.GetInt(UserProfile.ClickedKey(game)) != 0 || Show(folder, file) is not { } picture) continue;
            var banner = FolderBanners.Find(one => one.BannerId == id && one.GameTitle == title);
            if (banner is null) FolderBanners.Add(banner = new FolderBanner(id, title));
            // A game may have the word in its name.
            if (file.AsSpan(title.Length).Contains(Big, StringComparison.Ordinal)) banner.BigBanner = picture;
            else banner.SmallBanner = picture;
        }
    }

    /// <summary>The player has clicked on the present one: its game is not shown any more.</summary>
    public void RemoveClickedBanner()
    {
        FolderBanners.RemoveAll(banner => banner.GameTitle == CurrentBanner?.GameTitle);
        PickBanner();
    }

    public void PickBanner()
    {
        var whole = FolderBanners.FindAll(banner => banner is { BigBanner: not null, SmallBanner: not null });
        CurrentBanner = whole.Count > 0 ? whole[Stage.Current.Random.Next(whole.Count)] : null;
    }
}
