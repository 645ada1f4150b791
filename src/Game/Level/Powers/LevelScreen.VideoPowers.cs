using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers clips for powers to players who are stuck and have few coins: the button of a power of which they have none
/// left gets a badge, and a tap on it opens a clip. The first time, a window explains the badges.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Settings key: 1 once the badges have been explained.</summary>
    private const string VideoHelpKey = "VideoPowerHelpShown";

    /// <summary>The badge in the template of a power's button.</summary>
    private const string VideoBadge = "img-Video";

    /// <summary>Seconds in which a badge flies to its button.</summary>
    private const float TrailTime = 0.3f;

    /// <summary>The window that explains the badges.</summary>
    public SceneObject? PowerVideoHelp;

    /// <summary>Makes the level wait while that window is open.</summary>
    private IDisposable? videoHelpPause;

    /// <summary>Waits until the player has a free hand: the level may still be opening, or a lesson running.</summary>
    public IEnumerator<Wait> OfferVideosForPowers()
    {
        while (!HasFreeHand)
            yield return Wait.Frame;
        ShowVideoBadges();
        // The window's button lies over the board, where the player may just be making a move.
        if (PowerVideoHelp != null && PowerVideoHelp.ActiveSelf)
            InputController.Instance.IgnoreStrayTaps();
    }

    /// <summary>
    /// Shows the badges to players who need them. The first time, only the window that explains them opens.
    /// </summary>
    public void ShowVideoBadges()
    {
        var isNewestLevel = UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
        if (!isNewestLevel || !AdMobController.Instance.IsAdAvailable() || !IsShortOfPowers())
            return;
        if (Settings.GetInt(VideoHelpKey) != 1)
        {
            ExplainVideoBadges();
            return;
        }

        foreach (var id in EmptyPowers)
            ShowPowerCount(id, isFromVideo: true);
    }

    private void ExplainVideoBadges()
    {
        videoHelpPause = Pauses.For("help for clips");
        BeginHelp();
        Show(PowerVideoHelp, true);
        GirlCharacter.SetHidden(true);
        Analytics.Instance.LogVideoPopupShown(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        Settings.SetInt(VideoHelpKey, 1);
    }

    /// <summary>
    /// The player has lost the level often, has few coins and few powers, and of one of them none at all.
    /// </summary>
    public bool IsShortOfPowers()
    {
        var remote = FirebaseController.Instance.Config;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, "");
        var lostTries = record is { LevelScore: 0 } ? record.LevelRetry : 0;
        var hasLostOften = lostTries >= remote.RetriesForPowerClip;
        var hasFewCoins = Wallet.Balance <= remote.MostCoinsForPowerClip;
        if (!hasFewCoins || !hasLostOften)
            return false;
        var hasFewPowers = OfferedPowers.Sum(OwnedPowers.CountOf) <= remote.MostPowersForPowerClip;
        return hasFewPowers && EmptyPowers.Count > 0;
    }

    public void OnWatchVideoGreatButtonPressed(Button button) => this.Tap(button, nameof(OnWatchVideoGreatButton));

    public void OnWatchVideoGreatButton() => StartRoutine(SendVideoBadges());

    /// <summary>Closes the window, and lets a badge fly from it to each power that a clip can bring.</summary>
    private IEnumerator<Wait> SendVideoBadges()
    {
        var from = PowerVideoHelp == null ? default : PowerVideoHelp.Require("img-bg/btn-great").Position;
        Show(PowerVideoHelp, false);
        GirlCharacter.SetHidden(false);
        videoHelpPause?.Dispose();
        EndHelp();
        foreach (var id in EmptyPowers)
            StartRoutine(SendBadge(id, from));
        yield return Wait.Seconds(TrailTime);
        foreach (var id in EmptyPowers)
            ShowPowerCount(id, isFromVideo: true);
    }

    private IEnumerator<Wait> SendBadge(int id, Vector3 from)
    {
        if (ButtonOf(id) is not { } button || Templates.Load("GamePlay/video-animation-trail") is not { } template)
            yield break;
        var flying = template.Spawn(Object);
        flying.Require<ImageView>().Sprite = "badge-video";
        flying.Position = from;
        flying.DoMove(button.Position with { Z = from.Z }, TrailTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(TrailTime);
        Destroy(flying);
        Sparkle(button);
    }

    /// <summary>Powers of use on this board of which the player has none left.</summary>
    private List<int> EmptyPowers => OfferedPowers.FindAll(id => OwnedPowers.CountOf(id) < 1);
}
