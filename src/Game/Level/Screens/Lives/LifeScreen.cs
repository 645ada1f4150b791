using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// New lives: all of them for coins, one for a clip, or one after the other by waiting. Opened for want of a life it closes
/// as soon as there is one. Opened on the way into a level it leads on there.
/// </summary>
public sealed class LifeScreen : Component, INavigationController, IWindow
{
    private const float ButtonTime = 0.5f, ClipTime = 1;

    /// <summary>A clip has been watched for a life.</summary>
    public static bool HasWatchedVideoAd;

    public int LifeRefillCoinValue = 12;

    public string lifeAddAnimationSound = "";

    public SceneObject? btnAskFriends, btnReload, btnVideo;

    /// <summary>What the countdown counts; they go when all lives are there.</summary>
    public SceneObject? lifeRefillInstruction, timeLeft;

    public TextView? LifeText, txtLives, txtTime;

    /// <summary>The window of the level follows if the player has a life by then.</summary>
    public bool shouldOpenBoostScreen;

    public bool isCloseButtonPress;

    /// <summary>Lives when the window opened.</summary>
    public int currentLife;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private static LifeController Lives => LifeController.instance!;

    protected override void OnEnable()
    {
        currentLife = Lives.livesCount;
        LifeController.OnLifeCountUpdatedEvent += OnLifeCountUpdated;
        LifeController.OnLifeTimerUpdateEvent += OnLifeTimerUpdate;
        AdMobController.OnAdVideoCompleted += AdMobController_OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += AdMobController_OnAdVideoFailed;
        AdMobController.OnClipReady += OnClipReady;
    }

    protected override void OnStart()
    {
        var hasLife = Lives.livesCount > 0;
        Analytics.Instance.LogScreenName(hasLife ? "morelife_screen" : "nolife_screen");
        if (LifeText != null) LifeText.Text = LifeRefillCoinValue.ToString(CultureInfo.InvariantCulture);
        Show(btnReload, true);
        Show(btnAskFriends, Constants.isFacebookAvaiable);
        OnLifeCountUpdated(Lives.livesCount, Lives.livesCount >= Lives.maxLivesCount);
        OnLifeTimerUpdate(LifeController.Written(Lives.RefillTime));
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeCountUpdatedEvent -= OnLifeCountUpdated;
        LifeController.OnLifeTimerUpdateEvent -= OnLifeTimerUpdate;
        AdMobController.OnAdVideoCompleted -= AdMobController_OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= AdMobController_OnAdVideoFailed;
        AdMobController.OnClipReady -= OnClipReady;
        var hasLife = LifeController.instance != null && Lives.livesCount > 0;
        if (shouldOpenBoostScreen && hasLife) LeadOn();
        shouldOpenBoostScreen = false;
        var isOnRoad = EpisodeScreenManager.instance != null && !GamePlayUI.IsMapSpecial && UserProfile.RunningEvent.Length == 0;
        if (!isCloseButtonPress || hasLife || !isOnRoad || !GameUIController.instance.SessionReset_spotad || !Internet.IsReachable) return;
        GameUIController.instance.SessionReset_spotad = false;
        UserProfile.instance.CallOtherGamePopup(nameof(LifeScreen));
    }

    /// <summary>Whoever comes back may have got a life meanwhile.</summary>
    protected override void OnPause(bool paused)
    {
        if (paused || Lives.livesCount < 1 || currentLife > 0) return;
        InputController.instance.DisableInputForDelay(1);
        CallLater(nameof(OnClose), 1);
    }

    public bool OnBackButton() => true;

    /// <summary>The level's window opens when this one has gone, but not before the heart of a clip has landed.</summary>
    void IWindow.OnClosed()
    {
        if (shouldOpenBoostScreen && Lives.livesCount > 0 && !EpisodeScreen.IsAnimating) Darkness.StayFor(Object.Require<WindowTransition>().DespawnDelay);
    }

    // ---- What is shown ----

    public void OnLifeTimerUpdate(string timer)
    {
        if (txtTime != null) txtTime.Text = timer;
    }

    public void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        if (txtLives != null) txtLives.Text = livesCount.ToString(CultureInfo.InvariantCulture);
        Show(lifeRefillInstruction, !isFull);
        Show(timeLeft, !isFull);
        if (currentLife < 1 && livesCount > 0) OnClose();
    }

    // ---- Buttons ----

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        isCloseButtonPress = true;
        this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), ButtonTime);
    }

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnReloadClick(Button button)
    {
        if (this.TryTap(button, GameUIController.ButtonTypes.green_button_type_2, 1)) CallLater(nameof(OnReload), ButtonTime);
    }

    /// <summary>Coins and lives change in one call, so they are on disk together.</summary>
    public void OnReload()
    {
        if (Lives.livesCount >= Lives.maxLivesCount)
        {
            OnClose();
            return;
        }

        if (!UserProfile.DeductCurrency(LifeRefillCoinValue, enableLoading: true))
        {
            OfferCoins();
            return;
        }

        UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.LifeCoinSpent, LifeRefillCoinValue);
        Analytics.Instance.LogVirtualCurrencySpent(VirtualCurrency.Coin, VirtualItem.Life, LifeRefillCoinValue);
        // They are seen to arrive before the window closes.
        currentLife = Lives.maxLivesCount;
        Lives.OnLifeRefilled(Lives.maxLivesCount);
        Object.audio_playOneShot(lifeAddAnimationSound);
        if (txtLives != null) txtLives.Object.DoPunchScale(new Vector3(0.3f, 0.3f, 0), ButtonTime);
        CallLater(nameof(OnClose), ButtonTime);
    }

    public void OnVideoButtonClicked(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Circlebutton_orange)) return;
        if (Internet.IsReachable) StartRoutine(ShowVideo(button.Object));
        else StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
    }

    public IEnumerator<Wait> ShowVideo(SceneObject pressedButton)
    {
        yield return Wait.Seconds(ButtonTime);
        pressedButton.SetActive(false);
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.LifeScreen);
    }

    /// <summary>A clip is for those who have no life left.</summary>
    private void OnClipReady()
    {
        if (currentLife < 1 && !isVideoAwaited) Show(btnVideo, AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.LifeScreen));
    }

    private bool IsOwnClip => isVideoAwaited && AdMobController.Instance.currentAd == AdMobController.AdPlacement.LifeScreen;

    public void AdMobController_OnAdVideoCompleted()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        DataBaseManager.instance.UpdateAdViewData(AdResponse.Completed);
        HasWatchedVideoAd = true;
        UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.TotalAdSeen, 1);
        InputController.instance.DisableInputForDelay(ClipTime);
        // First: the life closes this window, and the next one must not open over the flying heart.
        var map = EpisodeScreen.instance;
        if (map != null) map.shouldWaitTillAnimationCompletion = true;
        Lives.OnLifeRefilled(1);
        OnClose();
        if (map != null) map.StartRoutine("HeartAnim");
    }

    public void AdMobController_OnAdVideoFailed()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        DataBaseManager.instance.UpdateAdViewData(AdResponse.Failed);
    }

    // ---- Friends ----

    public void OnAskFriendsButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(onLifeScreen), 0.4f);

    public void onLifeScreen()
    {
        OnClose();
        LoginGate.Open("Facebook-Lives");
    }

    // ---- The ways on ----

    /// <summary>The shop brings this window back when it closes.</summary>
    private void OfferCoins()
    {
        var leadsOn = shouldOpenBoostScreen;
        StackManager.instance.StepAside(() =>
        {
            if (EpisodeScreen.instance != null) EpisodeScreen.instance.OpenLifeScreen(leadsOn);
        });
        StackManager.instance.OpenShopScreen(nameof(LifeScreen));
    }

    /// <summary>The level was chosen before.</summary>
    private static void LeadOn()
    {
        var window = UserProfile.RunningEvent.Length == 0 || GamePlayUI.IsMapSpecial ? ScreenNames.BoostScreen
            : TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.Level_5) ? "LevelTournament_5_Boost"
            : "LevelTournament_10_Boost";
        EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(window, true, PopupPriority.RuntimeCondition));
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null) part.SetActive(isShown);
    }
}
