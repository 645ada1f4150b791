using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the dates of the downloaded icons and banners of other games in two files, so that the next run of the game
/// fetches only what has changed since.
/// </summary>
/// <param name="files">Where the two files are.</param>
/// <param name="icons">The dates of all icons.</param>
/// <param name="banners">The dates of all banners.</param>
internal sealed class StoredPictureDates(OtherGamesFiles files, PictureDates icons, PictureDates banners)
{
    private const string IconFile = "SpotAdDateAndTime_Icon.csv",
        BannerFile = "SpotAdDateAndTime_Banner.csv";

    /// <summary>Settings key: 1 once <see cref="AddMissingDates"/> has done its work.</summary>
    internal const string MissingNotedKey = "DateAndTimePatch";

    internal IEnumerator<Wait> Read()
    {
        var readingIcons = BackgroundWork.Run(() => files.ReadText(IconFile));
        var readingBanners = BackgroundWork.Run(() => files.ReadText(BannerFile));
        yield return readingIcons;
        yield return readingBanners;
        icons.Read(readingIcons.Result);
        banners.Read(readingBanners.Result);
    }

    internal void Save()
    {
        var iconDates = icons.Write();
        var bannerDates = banners.Write();
        // Two saves may overtake each other. Then the next run fetches a few pictures that it has.
        BackgroundWork.Run(() => files.WriteText(IconFile, iconDates));
        BackgroundWork.Run(() => files.WriteText(BannerFile, bannerDates));
    }

    /// <summary>
    /// Once on each device: pictures that were stored before there were dates count as those of the present list.
    /// </summary>
    internal void AddMissingDates(List<OtherGame> games)
    {
        if (Settings.GetInt(MissingNotedKey) == 1)
            return;
        games.ForEach(icons.SetDateIfMissing);
        games.ForEach(banners.SetDateIfMissing);
        Save();
        Settings.SetInt(MissingNotedKey, 1);
    }
}
