using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Downloads wide banners of other games. Only windows that show them ask for this.</summary>
public sealed partial class OtherGamesController
{
    /// <summary>Settings key: the version of the list whose wide banners are all here.</summary>
    private const string WideBannersKey = "SpotAdLandscapeLastUpdateDate";

    private readonly HashSet<OtherGame> gamesWithWideBanner = [];

    /// <summary>Every listed game has its wide banner here.</summary>
    public bool HasWideBanners { get; private set; }

    /// <summary>The name by which a game's wide banner can be shown; null if it is not here.</summary>
    public string? GetWideBanner(OtherGame game) => files?.NameOf(OtherGamesFiles.WideBanners, WideBannerOf(game));

    /// <summary>Its file has the name of the game's icon, with another ending.</summary>
    private static string WideBannerOf(OtherGame game) =>
        game.IconName.Replace(".png", ".jpg", StringComparison.Ordinal);

    /// <summary>
    /// Downloads the wide banners of the listed games. They have no dates: if the list has changed, all of them are
    /// fetched again.
    /// </summary>
    public IEnumerator<Wait> DownloadWideBanners()
    {
        var isListNew = Settings.GetText(WideBannersKey) != Settings.GetText(VersionKey);
        for (var i = 0; i < ListedGames.Count; i++)
        {
            if (i % 2 == 0)
                yield return Wait.Seconds(PauseAfterTwoPictures);
            var game = ListedGames[i];
            var file = WideBannerOf(game);
            var reading = BackgroundWork.Run(() => files!.ReadPicture(OtherGamesFiles.WideBanners, file));
            yield return reading;
            var isHere = reading.Result;
            if (isHere && !isListNew)
                NoteWideBanner(game);
            else
                Fetch(OtherGamesFiles.WideBanners, "LandscapeBanner", file, () => NoteWideBanner(game));
        }
    }

    private void NoteWideBanner(OtherGame game)
    {
        gamesWithWideBanner.Add(game);
        if (!ListedGames.TrueForAll(gamesWithWideBanner.Contains))
            return;
        HasWideBanners = true;
        Settings.SetText(WideBannersKey, Settings.GetText(VersionKey));
    }
}
