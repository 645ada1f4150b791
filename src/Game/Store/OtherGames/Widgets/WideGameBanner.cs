using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A wide banner that shows the maker's other games one after the other. Only the scene "HouseAds" has it at present. A
/// tap asks whether the player wants to see the shown game in the store.
/// </summary>
public sealed class WideGameBanner : Component
{
    /// <summary>Settings key: the place in the list of the game that is shown next.</summary>
    private const string NextKey = "LandscapeHouseAdsDispalyNo";

    public ImageView? BannerImage;

    private OtherGame? shownGame;

    protected override void OnStart()
    {
        var period = Math.Max(FirebaseController.Instance.Config.SecondsPerWideBanner, 1);
        CallRepeating(nameof(ChangeBanner), firstDelay: 0, period);
    }

    /// <summary>Shows the next game. As long as its banner has not been fetched, the one before stays.</summary>
    public void ChangeBanner()
    {
        var games = OtherGamesController.Instance.ShownGames;
        if (games.Count == 0)
            return;
        var stored = Settings.GetInt(NextKey);
        // After the last game comes the first.
        var next = stored >= 0 && stored < games.Count ? stored : 0;
        if (OtherGamesController.Instance.Pictures.WideBanners.PictureOf(games[next]) is not { } picture)
            return;
        shownGame = games[next];
        BannerImage!.Sprite = picture;
        Settings.SetInt(NextKey, next + 1);
    }

    public void OnGameIconClick()
    {
        if (shownGame is not null && OtherGameTaps.TryTap())
            StartRoutine(OtherGameTaps.AskToVisitStore(shownGame, OtherGameTaps.ShowOfflineMessage));
    }
}
