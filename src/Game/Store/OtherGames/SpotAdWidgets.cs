/*
 * Fills image slots with pictures of other games and handles taps on two of the displays. Three of
 * the components take their games and picture names from the shared SpotAdController, whose lists
 * may still be empty: one then retries, one waits for its next showing and one for its next tick.
 * The fourth carries its own list of pictures. Two keep their place in the rotation in Settings,
 * the other two pick at random.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Any one of the other games, another at each showing.</summary>
public sealed class SpotAdMainScreen : Component
{
    private const float Retry = 0.5f;

    public ImageView? IconObj;

    protected override void OnEnable() => IconChange();

    public void IconChange()
    {
        var lists = SpotAdController.instance;
        // LoadSpotAdRoundIcon tests the same flag, so the list and the source of its pictures
        // change over together.
        var games = lists.IsSpotAdAvailable ? lists.ParentGameList : lists.SpotAdDataList_Local;
        // The map may be there before the list has been read.
        if (games.Count == 0 && Object.ActiveInTree) CallLater(nameof(IconChange), Retry);
        if (IconObj == null) return;
        IconObj.Enabled = games.Count > 0;
        // Without a picture for the picked game, the image keeps the one it had.
        if (games.Count > 0 && lists.LoadSpotAdRoundIcon(Chance.Pick(games).IconName) is { } picture) IconObj.Sprite = picture;
    }
}

/// <summary>Three of the games that come with this one, three others at each showing.</summary>
public sealed class SpotAdMainScreenWindows : Component
{
    private const string NextKey = "IconChnage_Count";
    private const float Delay = 0.1f;

    public ImageView? Icon1, Icon2, Icon3;

    protected override void OnEnable() => CallLater(nameof(IconChange), Delay);

    public void IconChange()
    {
        var lists = SpotAdController.instance;
        var games = lists.SpotAdDataList_Local;
        if (!lists.IsSpotAdShow || games.Count == 0) return;
        var next = Settings.GetInt(NextKey);
        foreach (var icon in new[] { Icon1, Icon2, Icon3 })
        {
            // The stored place may equal the count, or exceed it if the list has shrunk, so it
            // wraps before each use. With 4 games and a stored 3, the icons get games 3, 0 and 1,
            // and 2 is stored.
            if (next >= games.Count || next < 0) next = 0;
            if (icon != null && lists.LoadSpotAdIcon_Resource(games[next].IconName.Split('.')[0]) is { } picture) icon.Sprite = picture;
            // Moves on even if the slot is empty or the picture is missing.
            next++;
        }

        Settings.SetInt(NextKey, next);
    }
}

/// <summary>A game of a fixed list, another one after each tap.</summary>
public sealed class SpotAd_Static : Component
{
    private const float TapDelay = 0.7f, ChangeDelay = 0.2f;

    /// <summary>Pictures; each is named like its game.</summary>
    [Names(NameOf.Picture)]
    public List<string> _spotAdData = [];

    /// <summary>Holds the picture "spot_ad_Image".</summary>
    public SceneObject? SpotAdObj;

    public string currentDisplayedSpotAD { get; private set; } = "";

    protected override void OnStart() => ChangeSpotAd();

    public void ChangeSpotAd()
    {
        if (SpotAdObj == null) return;
        SpotAdObj.SetActive(true);
        SpotAdObj.LocalScale = System.Numerics.Vector3.One;
        // Leaving out the current picture prevents a repeat; with a single entry nothing is left
        // after the first pick, and that picture stays.
        var others = _spotAdData.FindAll(game => game != currentDisplayedSpotAD);
        if (others.Count == 0) return;
        currentDisplayedSpotAD = Chance.Pick(others);
        SpotAdObj.Require("spot_ad_Image").Require<ImageView>().Sprite = currentDisplayedSpotAD;
    }

    public void OnSpotAdClicked(Button button) => this.Tap(button, GameUIController.ButtonTypes.None, nameof(OnSpotAdClick), TapDelay);

    public void OnSpotAdClick()
    {
        StackManager.instance.SpawnUIScreen("MoreGames");
        CallLater(nameof(ChangeSpotAd), ChangeDelay);
    }

    /// <summary>
    /// Undone by ChangeSpotAd, which restores both the active state and the scale.
    /// </summary>
    public void DisableSpotAd()
    {
        if (SpotAdObj == null) return;
        SpotAdObj.SetActive(false);
        SpotAdObj.LocalScale = System.Numerics.Vector3.Zero;
    }
}

/// <summary>Wide banners of the shown games, one after the other.</summary>
public sealed class SpotAdLandscapeIcon : Component
{
    private const string NextKey = "LandscapeHouseAdsDispalyNo";
    private const float TapDelay = 0.3f;

    /// <summary>Is named like the game that it shows.</summary>
    public ImageView? TextureObj;

    /// <summary>
    /// The remote value is raised to at least 1, so a 0 cannot become the repeat interval.
    /// </summary>
    protected override void OnStart() => CallRepeating(nameof(ChangeBanner), 0, Math.Max(FirebaseController.Instance.remoteConfig.spotad_housead_landscapebanner_change_speed, 1));

    public void ChangeBanner()
    {
        var games = SpotAdController.instance.ParentGameList;
        if (games.Count == 0 || TextureObj == null) return;
        var next = Settings.GetInt(NextKey);
        if (next < 0 || next >= games.Count) Settings.SetInt(NextKey, next = 0);
        // Returning before the place is advanced means that the same game is tried again at the
        // next tick.
        if (SpotAdController.instance.LoadSpotAdLandScapeIcon(games[next].IconName) is not { } picture) return;
        TextureObj.Sprite = picture;
        // OnGameIconClick reads the game's id from this name, so it must change together with the
        // picture.
        TextureObj.Object.Name = games[next].GameId;
        Settings.SetInt(NextKey, next + 1);
    }

    public void OnGameIconClick(SceneObject Obj)
    {
        // The name is read at the tap, so a banner change during the delay does not alter which
        // game is asked about.
        if (OtherGameTaps.Accept()) StartRoutine(IconClickHelper(Obj.Name));
    }

    public IEnumerator<Wait> IconClickHelper(string GameId)
    {
        yield return Wait.Seconds(TapDelay);
        if (Internet.IsReachable) OtherGameTaps.AskToLeave(OtherGameTaps.OverLevel, GameId);
        else OtherGameTaps.TellOffline();
    }
}
