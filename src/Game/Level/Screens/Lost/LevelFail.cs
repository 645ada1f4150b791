using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The result of a lost level of the road. It may carry an offer.</summary>
public sealed class LevelFail : LostWindow, IWindow
{
    private const string Offer = "UIScreeens/OfferScreen-LevelComplete", Friends = "friends";

    /// <summary>The offer that is shown on this window, if one is running.</summary>
    public SceneObject? OfferWindow { get; private set; }

    protected override void OnEnable()
    {
        AdsAttemptCounter.IncreaseAttemptCount();
        Analytics.Instance.LogScreen("level_failed");
        ShowResult();
        Return = Return with { ShowsLeagueList = LeagueManager.Instance.ListNews is { IsDueAfterLevel: true, IsDueAtOnce: true } };
        CountLostTry();
        ShowOffer();
    }

    /// <summary>The music ends here, and a clip comes before whatever the map has to tell.</summary>
    void IWindow.OnClosed()
    {
        if (Object.GetSoundSource() is { } music) music.Stop();
        var clips = AdMobInterstitial.Instance;
        // The game's time stands still below the clip: after it, this window would still be on its way out.
        if (clips.IsAdAvailable() && AdsAttemptCounter.TryTakeTurn() && clips.ShowInterstitial()) Object.Require<WindowTransition>().RemoveScreen();
    }

    protected override void OnDisable()
    {
        if (OfferWindow != null) Destroy(OfferWindow);
        Object.ShowPart(Friends, true);
        EndShow();
        HandIntroOver();
    }

    private void ShowOffer()
    {
        if (!OfferController.Instance.IsOfferAvailable || !Templates.Exists(Offer)) return;
        OfferWindow = Templates.Load(Offer)!.Spawn(Object);
        OfferWindow.AnchoredPosition3 = new Vector3(0, 0, -500);
        if (OfferWindow.Get<OfferScreen>() is { } offer) offer.LastScreen = ScreenNames.LevelFail;
        StartRoutine(LendPlaceOfFriends());
    }

    private IEnumerator<Wait> LendPlaceOfFriends()
    {
        Object.ShowPart(Friends, false);
        while (OfferWindow != null) yield return Wait.Frame;
        Object.ShowPart(Friends, true);
    }

    /// <summary>Who has lost the first level twice has seen enough of the opening show.</summary>
    private static void HandIntroOver()
    {
        var map = MapController.Instance;
        if (UserProfile.CurrentLevel != 1 || map == null || UserProfile.PlayedEventName.Length > 0) return;
        map.Object.LocalScale = Vector3.One;
        if (!Introduction.IsOnMap)
        {
            Introduction.BeginOnMap();
            return;
        }

        Introduction.EndOnMap();
        Settings.SetInt(PlayerPin.IntroducedKey, 2);
        if (map.Object.ActiveInTree) map.StartRoutine(nameof(MapController.RunReturn));
    }
}
