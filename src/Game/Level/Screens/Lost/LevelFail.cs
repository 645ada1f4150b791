using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The result of a lost level of the road. It may carry an offer.</summary>
public sealed class LevelFail : LostWindow, IWindow
{
    private const string Offer = "UIScreeens/OfferScreen-LevelComplete", Friends = "friends";

    /// <summary>The offer that is shown on this window, if one is running.</summary>
    public SceneObject? offerscreen;

    protected override void OnEnable()
    {
        AdsAttemptCounter.IncreaseAttemptCount();
        Analytics.Instance.LogScreenName("level_failed");
        ShowResult();
        var league = LeagueManager.Instance;
        Return = Return with { ShowsLeagueList = league.doShowLeaderboardScreenAfterLevel && league.doShowLeaderboardScreen };
        SetOtherData();
        ShowOffer();
    }

    /// <summary>The music ends here, and a clip comes before whatever the map has to tell.</summary>
    void IWindow.OnClosed()
    {
        if (Object.audioSource() is { } music) music.Stop();
        var clips = AdMobController_Interstitial.Instance;
        // The game's time stands still below the clip: after it, this window would still be on its way out.
        if (clips.IsAdAvailable() && AdsAttemptCounter.DoDisplayAd() && clips.ShowInterstitial()) Object.Require<WindowTransition>().RemoveScreen();
    }

    protected override void OnDisable()
    {
        if (offerscreen != null) Destroy(offerscreen);
        Object.ShowPart(Friends, true);
        EndShow();
        HandIntroOver();
    }

    private void ShowOffer()
    {
        if (!OfferController.Instance.isOfferAvailable || !Templates.Exists(Offer)) return;
        offerscreen = Templates.Load(Offer)!.Spawn(Object);
        offerscreen.AnchoredPosition3 = new Vector3(0, 0, -500);
        if (offerscreen.Get<OfferScreen>() is { } offer) offer.lastScreen = ScreenNames.LevelFail;
        StartRoutine(LendPlaceOfFriends());
    }

    private IEnumerator<Wait> LendPlaceOfFriends()
    {
        Object.ShowPart(Friends, false);
        while (offerscreen != null) yield return Wait.Frame;
        Object.ShowPart(Friends, true);
    }

    /// <summary>Who has lost the first level twice has seen enough of the opening show.</summary>
    private static void HandIntroOver()
    {
        var map = EpisodeScreenManager.instance;
        if (UserProfile.CurrentLevel != 1 || map == null || UserProfile.RunningEvent.Length > 0) return;
        map.EpisodeData._isFromlevelFailed = true;
        map.Object.LocalScale = Vector3.One;
        var hasEnded = EpisodeScreenManager.IntroAnimationRunning;
        EpisodeScreenManager.IntroAnimationRunning = !hasEnded;
        if (!hasEnded) return;
        Settings.SetInt(EpisodeScreenFrameMove.IntroducedKey, 2);
        if (map.Object.ActiveInTree) map.StartRoutine(nameof(EpisodeScreenManager.StateManager));
    }
}
