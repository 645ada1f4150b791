/*
 * Shows pictures of other games in four separate components, three of which take their games from
 * OtherGamesController. MenuGameBanner picks at random, while MenuGameTrio and WideGameBanner walk
 * through a list and keep their place in Settings, so the next showing goes on from there.
 * FixedGameBanner draws from its own list of pictures and opens the window with more games when
 * tapped. A tap on WideGameBanner asks before leaving for the store, or tells the player that
 * there is no network.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Any one of the other games, another at each showing.</summary>
public sealed class MenuGameBanner : Component
{
    private const float Retry = 0.5f;

    public ImageView? Icon;

    protected override void OnEnable() => ChangeIcon();

    /// <summary>
    /// While the list is empty, calls itself again until it has games or the object is no longer
    /// active in the tree.
    /// </summary>
    public void ChangeIcon()
    {
        var lists = OtherGamesController.Instance;
        var games = lists.HasAllPictures ? lists.ShownGames : lists.BuiltInGames;
        // The map may be there before the list has been read.
        if (games.Count == 0 && Object.ActiveInTree) CallLater(nameof(ChangeIcon), Retry);
        if (Icon == null) return;
        Icon.Enabled = games.Count > 0;
        if (games.Count > 0 && lists.GetRoundIcon(Chance.Pick(games).IconName) is { } picture) Icon.Sprite = picture;
    }
}

/// <summary>Three of the games that come with this one, three others at each showing.</summary>
public sealed class MenuGameTrio : Component
{
    private const string NextKey = "IconChnage_Count";
    private const float Delay = 0.1f;

    public ImageView? Icon1, Icon2, Icon3;

    protected override void OnEnable() => CallLater(nameof(ChangeIcons), Delay);

    public void ChangeIcons()
    {
        var lists = OtherGamesController.Instance;
        var games = lists.BuiltInGames;
        if (!lists.CanShowGames || games.Count == 0) return;
        var next = Settings.GetInt(NextKey);
        foreach (var icon in new[] { Icon1, Icon2, Icon3 })
        {
            // Wraps around inside the loop, and also mends a stored place that a shorter list no
            // longer has. With 4 games and a stored 3, the icons get games 3, 0 and 1, and 2 is
            // stored.
            if (next >= games.Count || next < 0) next = 0;
            // The icon is looked up by its name up to the first dot: "abc.png" becomes "abc".
            if (icon != null && lists.GetBuiltInIcon(games[next].IconName.Split('.')[0]) is { } picture) icon.Sprite = picture;
            next++;
        }

        Settings.SetInt(NextKey, next);
    }
}

/// <summary>A game of a fixed list, another one after each tap.</summary>
public sealed class FixedGameBanner : Component
{
    private const float TapDelay = 0.7f, ChangeDelay = 0.2f;

    /// <summary>Pictures; each is named like its game.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    /// <summary>Holds the picture "spot_ad_Image".</summary>
    public SceneObject? PictureHolder;

    public string ShownGame { get; private set; } = "";

    protected override void OnStart() => ChangeGame();

    public void ChangeGame()
    {
        if (PictureHolder == null) return;
        PictureHolder.SetActive(true);
        PictureHolder.LocalScale = System.Numerics.Vector3.One;
        // Leaving out the current game makes sure that the picture changes. If the list has no
        // other one, the current picture stays.
        var others = Pictures.FindAll(game => game != ShownGame);
        if (others.Count == 0) return;
        ShownGame = Chance.Pick(others);
        PictureHolder.Require("spot_ad_Image").Require<ImageView>().Sprite = ShownGame;
    }

    public void OnClicked(Button button) => this.Tap(button, nameof(OpenGames), TapDelay);

    public void OpenGames()
    {
        ScreenStack.Instance.OpenScreen("MoreGames");
        CallLater(nameof(ChangeGame), ChangeDelay);
    }

    /// <summary>
    /// Undone by ChangeGame, which sets both the active state and the scale again.
    /// </summary>
    public void HideGame()
    {
        if (PictureHolder == null) return;
        PictureHolder.SetActive(false);
        PictureHolder.LocalScale = System.Numerics.Vector3.Zero;
    }
}

/// <summary>Wide banners of the shown games, one after the other.</summary>
public sealed class WideGameBanner : Component
{
    private const string NextKey = "LandscapeHouseAdsDispalyNo";
    private const float TapDelay = 0.3f;

    /// <summary>Is named like the game that it shows.</summary>
    public ImageView? BannerImage;

    /// <summary>
    /// The lower bound of 1 keeps a zero or negative setting from giving an interval that cannot be
    /// used.
    /// </summary>
    protected override void OnStart() => CallRepeating(nameof(ChangeBanner), 0, Math.Max(FirebaseController.Instance.Config.spotad_housead_landscapebanner_change_speed, 1));

    public void ChangeBanner()
    {
        var games = OtherGamesController.Instance.ShownGames;
        if (games.Count == 0 || BannerImage == null) return;
        var next = Settings.GetInt(NextKey);
        if (next < 0 || next >= games.Count) Settings.SetInt(NextKey, next = 0);
        // Without a picture the stored place does not move on, so the next call tries the same
        // game again.
        if (OtherGamesController.Instance.GetWideIcon(games[next].IconName) is not { } picture) return;
        BannerImage.Sprite = picture;
        // OnGameIconClick reads the game's id from this name, so it has to change together with
        // the picture.
        BannerImage.Object.Name = games[next].GameId;
        Settings.SetInt(NextKey, next + 1);
    }

    public void OnGameIconClick(SceneObject banner)
    {
        if (OtherGameTaps.Accept()) StartRoutine(AskToLeave(banner.Name));
    }

    /// <summary>
    /// Gets the id as it was at the tap, so a banner that changes during the delay does not change
    /// which game is asked about.
    /// </summary>
    public IEnumerator<Wait> AskToLeave(string gameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (Internet.IsReachable) RedirectToStorePopup.Open(OtherGameTaps.OverLevel, gameId);
        else OtherGameTaps.TellOffline();
    }
}
