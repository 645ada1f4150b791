using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the buttons around the map each time it is shown, and does what is due once a session. Both wait until the
/// game has been loaded.
/// </summary>
public partial class MapScreen
{
    /// <summary><see cref="BeginSessionWhenLoaded"/> has run: the header has slid in.</summary>
    private bool hasSessionBegun;

    /// <summary>The game has been loaded: fills all that depends on the profile, lives and events.</summary>
    public void FillLoadedMap()
    {
        OpenMap();
        CallLater(nameof(BeginSession), 1);
        UserProfile.ShowCoinBalance();
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
        if (Map != null)
        {
            Map.SaleButtons.UpdateOneTimeOffer();
            Map.SideButtons.LookAgain();
            Map.NextGift.Refresh();
        }

        Object.Require<ErasureOnMap>().RemindSoon();
    }

    // ---- Each time the map is shown ----

    /// <summary>Asks for consent, if it has not been given, and fills the buttons. Can be repeated.</summary>
    private void OpenMap()
    {
        // Once only, however often this is called.
        ConsentController.OnConsentCompleted -= OnConsentCompleted;
        ConsentController.OnConsentCompleted += OnConsentCompleted;
        CallLater(nameof(AskForConsent), 0.1f);
        if (!Object.ActiveInTree)
            return;
        StopRoutine(nameof(FillButtonsWhenLoaded));
        StartRoutine(nameof(FillButtonsWhenLoaded));
    }

    /// <summary>Also makes the map the window on top.</summary>
    public IEnumerator<Wait> FillButtonsWhenLoaded()
    {
        while (!IsGameLoaded)
            yield return Wait.Frame;
        ListenForGood();
        if (AdRemoval.IsOwned)
            Show(RemoveAdsContent, false);
        QueueUpdateReward();
        if (Map != null)
            Map.SaleButtons.UpdateOneTimeOffer();
        ListenWhileShown(true);
        SetLeagueButtons();
        if (Map != null)
            Map.SideButtons.ShowEventButtons();
        CallLater(nameof(PushOnStack), 1);
        ShowCrownOnPlayButton(countsNewWins: false);
        UpdateConnectButton();
        CallLater(nameof(UpdatePlayButton), 0.2f);
        CallLater(nameof(ShowOtherGames), 1);
    }

    /// <summary>Gives coins to players who have gone for a newer version of the game, and have it now.</summary>
    private static void QueueUpdateReward()
    {
        if (!Settings.Has(GameUpdateScreen.OldVersionKey))
            return;
        var isStillOld = Settings.GetText(GameUpdateScreen.OldVersionKey) == BuildInfo.Version;
        if (isStillOld)
        {
            Settings.Delete(GameUpdateScreen.OldVersionKey);
            return;
        }

        // The window deletes the key as it pays.
        MapQueue.Hold();
        MapQueue.Enqueue(MapQueue.UpdateGift, PopupPriority.RuntimeCondition, isNext: true);
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance)
            Stack.PushScreen(Object);
        else
            Log.Info("The screen stack is not there yet");
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    // ---- Once a session ----

    /// <summary>Begins the session on the map, or begins it anew if the map was left in the middle of that.</summary>
    public void BeginSession()
    {
        StopRoutine(nameof(BeginSessionWhenLoaded));
        if (Object.ActiveInTree)
            StartRoutine(nameof(BeginSessionWhenLoaded));
    }

    /// <summary>Lets the header come in, and shows what belongs to testers and offers.</summary>
    public IEnumerator<Wait> BeginSessionWhenLoaded()
    {
        while (!IsGameLoaded)
            yield return Wait.Frame;
        if (!hasSessionBegun && !IsEvent)
            StartRoutine(SlideHeaderIn());
        hasSessionBegun = true;
        ShowTesterFields();
        GameUIController.Instance.ActivateParticleSpawner();
        Analytics.Instance.LogScreen("episode_screen");
        Object.ShowPart(SafeArea + "/sale-container", false);
        CallLater(nameof(FetchFriendRequests), 0.2f);
        if (!OfferController.Instance.HasOffer)
            Show(OfferContainer, false);
        else if (OfferContainer != null)
            CallLater(nameof(ShowOfferButton), 0.1f);
    }

    /// <summary>
    /// Lets the header with lives and coins slide in. It waits above the window until the title picture of the game has
    /// left.
    /// </summary>
    private static IEnumerator<Wait> SlideHeaderIn()
    {
        if (Map == null)
            yield break;
        // Chosen once. If the window is turned meanwhile, the tweens for its new shape would take the place above it
        // for the header's own.
        var entrance = Map.Object.Require<MapEntrance>().TweensOf("EPI-1");
        do
        {
            foreach (var tween in entrance)
                tween.Restart();
            yield return Wait.Frame;
        } while (Stage.Current.FindAll<SplashScreen>().Count > 0);
    }
}
