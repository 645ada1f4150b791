using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers advertising clips for powers to players who are stuck and have few coins: the button of a power of which they
/// have none left gets a badge, and a tap on it opens a clip. The first time, a window explains the badges.
/// </summary>
internal sealed class PowerClipBadges(LevelScreen screen)
{
    /// <summary>Settings key: 1 once the badges have been explained.</summary>
    private const string ExplainedKey = "VideoPowerHelpShown";

    /// <summary>Seconds in which a badge flies to its button.</summary>
    private const float FlightTime = 0.3f;

    private Routine? waiting;

    /// <summary>Makes the level wait while the window is open.</summary>
    private IDisposable? pause;

    /// <summary>Powers of use on this board of which the player has none left.</summary>
    private List<int> EmptyPowers => screen.ClipButtons.Powers.FindAll(id => OwnedPowers.CountOf(id) < 1);

    /// <summary>Waits until the player has a free hand: the level may still be opening, or a lesson running.</summary>
    internal void OfferWhenFree() => waiting = screen.StartRoutine(WaitAndOffer());

    internal void Withdraw() => waiting?.Stop();

    private IEnumerator<Wait> WaitAndOffer()
    {
        while (!screen.HasFreeHand)
            yield return Wait.Frame;
        OfferIfNeeded();
        // The window's button lies over the board, where the player may just be making a move.
        if (screen.PowerVideoHelp != null && screen.PowerVideoHelp.ActiveSelf)
            InputController.Instance.IgnoreStrayTaps();
    }

    /// <summary>
    /// Shows the badges to players who need them. The first time, only the window that explains them opens.
    /// </summary>
    internal void OfferIfNeeded()
    {
        var isNewestLevel = UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;
        if (!isNewestLevel || !AdMobController.Instance.IsAdAvailable() || !IsShortOfPowers())
            return;
        if (Settings.GetInt(ExplainedKey) == 1)
            ShowBadges();
        else
            OpenHelp();
    }

    private void ShowBadges()
    {
        foreach (var id in EmptyPowers)
            screen.PowerBar.ShowCount(id, isFromClip: true);
    }

    /// <summary>
    /// The player has lost the level often, has few coins and few powers, and of one of them none at all.
    /// </summary>
    private bool IsShortOfPowers()
    {
        var remote = FirebaseController.Instance.Config;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, "");
        var lostTries = record is { LevelScore: 0 } ? record.LevelRetry : 0;
        var hasLostOften = lostTries >= remote.RetriesForPowerClip;
        var hasFewCoins = Wallet.Balance <= remote.MostCoinsForPowerClip;
        if (!hasFewCoins || !hasLostOften)
            return false;
        var hasFewPowers = screen.ClipButtons.Powers.Sum(OwnedPowers.CountOf) <= remote.MostPowersForPowerClip;
        return hasFewPowers && EmptyPowers.Count > 0;
    }

    // ---- The window that explains the badges ----

    private void OpenHelp()
    {
        pause = screen.Pauses.For("help for clips");
        screen.BeginHelp();
        screen.PowerVideoHelp.SetShown(true);
        GirlCharacter.SetHidden(true);
        Analytics.Instance.LogVideoPopupShown(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        Settings.SetInt(ExplainedKey, 1);
    }

    /// <summary>Closes the window, and lets a badge fly from it to each power that a clip can bring.</summary>
    internal IEnumerator<Wait> CloseHelp()
    {
        var help = screen.PowerVideoHelp;
        var from = help == null ? default : help.Require("img-bg/btn-great").Position;
        help.SetShown(false);
        GirlCharacter.SetHidden(false);
        pause?.Dispose();
        screen.EndHelp();
        foreach (var id in EmptyPowers)
            screen.StartRoutine(SendBadge(id, from));
        yield return Wait.Seconds(FlightTime);
        ShowBadges();
    }

    private IEnumerator<Wait> SendBadge(int id, Vector3 from)
    {
        var template = Templates.Load("GamePlay/video-animation-trail");
        if (screen.PowerBar.ButtonOf(id) is not { } button || template is null)
            yield break;
        var badge = template.Spawn(screen.Object);
        badge.Require<ImageView>().Sprite = "badge-video";
        badge.Position = from;
        badge.DoMove(button.Position with { Z = from.Z }, FlightTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(FlightTime);
        EngineObject.Destroy(badge);
        PowerButton.Sparkle(button);
    }
}
