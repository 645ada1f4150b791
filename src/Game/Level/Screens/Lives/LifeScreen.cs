using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window for new lives: all of them for coins, one for an advertising clip, or one after the other by waiting. If
/// the player had none when it opened, it closes as soon as there is one.
/// </summary>
public sealed class LifeScreen : Component, IBackKeyHandler, IWindow
{
    private const float ButtonTime = 0.5f,
        ClipTime = 1;

    /// <summary>Coins for all lives.</summary>
    private const int RefillPrice = 12;

    public string LifeAddedSound = "";

    public SceneObject? AskFriendsButton,
        RefillButton,
        VideoButton;

    /// <summary>The words and the countdown to the next life. Hidden when the player has all lives.</summary>
    public SceneObject? RefillInstruction,
        TimeLeft;

    public TextView? PriceText,
        LivesText,
        RefillTimeText;

    /// <summary>
    /// The player has already chosen a level, and only needs a life for it. Its window follows when this one closes.
    /// </summary>
    private bool leadsToLevel;

    private bool isClosedByPlayer;

    /// <summary>
    /// How many lives the player had when the window opened. Below 1, the window closes with the first new life.
    /// </summary>
    private int livesWhenOpened;

    /// <summary>This window has asked for a clip and has not heard of its end yet.</summary>
    private bool isVideoAwaited;

    internal void LeadToLevel() => leadsToLevel = true;

    private static LifeController Lives => LifeController.Instance!;

    protected override void OnEnable()
    {
        livesWhenOpened = Lives.LivesCount;
        LifeController.OnLifeCountUpdated += OnLifeCountUpdated;
        LifeController.OnLifeTimerUpdated += OnLifeTimerUpdate;
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        AdMobController.OnClipReady += OnClipReady;
    }

    protected override void OnStart()
    {
        var hasLife = Lives.LivesCount > 0;
        Analytics.Instance.LogScreen(hasLife ? "morelife_screen" : "nolife_screen");
        if (PriceText != null)
            PriceText.Text = RefillPrice.ToString(CultureInfo.InvariantCulture);
        Show(RefillButton, true);
        Show(AskFriendsButton, Constants.IsFacebookAvailable);
        OnLifeCountUpdated(Lives.LivesCount, Lives.LivesCount >= LifeController.MaxLivesCount);
        OnLifeTimerUpdate(LifeController.Written(Lives.SecondsToNextLife));
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeCountUpdated -= OnLifeCountUpdated;
        LifeController.OnLifeTimerUpdated -= OnLifeTimerUpdate;
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        AdMobController.OnClipReady -= OnClipReady;
        var hasLife = LifeController.Instance != null && Lives.LivesCount > 0;
        if (leadsToLevel && hasLife)
            QueueWindowOfLevel();
        leadsToLevel = false;
        if (isClosedByPlayer && !hasLife)
            OfferOtherGames();
    }

    /// <summary>
    /// The player comes back to the game. If a life has come meanwhile, the window has nothing more to offer.
    /// </summary>
    protected override void OnPause(bool paused)
    {
        if (paused || Lives.LivesCount < 1 || livesWhenOpened > 0)
            return;
        InputController.Instance.DisableInputFor(1);
        CallLater(nameof(OnClose), 1);
    }

    public bool OnBackButton() => true;

    /// <summary>
    /// Keeps the map dark if the window of the level follows at once. After a clip it doesn't: first a heart flies over
    /// the map.
    /// </summary>
    void IWindow.OnClosed()
    {
        var isLevelNext = leadsToLevel && Lives.LivesCount > 0 && !MapController.IsQueueHeld;
        if (isLevelNext)
            Darkness.StayFor(Object.Require<WindowTransition>().CloseDelay);
    }

    // ---- What is shown ----

    public void OnLifeTimerUpdate(string timer)
    {
        if (RefillTimeText != null)
            RefillTimeText.Text = timer;
    }

    public void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        if (LivesText != null)
            LivesText.Text = livesCount.ToString(CultureInfo.InvariantCulture);
        Show(RefillInstruction, !isFull);
        Show(TimeLeft, !isFull);
        if (livesWhenOpened < 1 && livesCount > 0)
            OnClose();
    }

    // ---- Buttons ----

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        isClosedByPlayer = true;
        this.Tap(button, nameof(OnClose), ButtonTime);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnRefillClick(Button button)
    {
        if (WindowTaps.TryTap(button, 1))
            CallLater(nameof(OnRefill), ButtonTime);
    }

    /// <summary>
    /// Sells all lives. Coins and lives change in one call, so that neither is saved without the other.
    /// </summary>
    public void OnRefill()
    {
        if (Lives.LivesCount >= LifeController.MaxLivesCount)
        {
            OnClose();
            return;
        }

        if (!UserProfile.SpendCoins(RefillPrice))
        {
            OfferCoins();
            return;
        }

        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.LifeCoinSpent, RefillPrice);
        Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, VirtualItem.Life, RefillPrice);
        // The player sees the lives arrive: the window closes below, and not already with the first of them.
        livesWhenOpened = LifeController.MaxLivesCount;
        Lives.AddLives(LifeController.MaxLivesCount);
        Object.PlaySound(LifeAddedSound);
        if (LivesText != null)
            LivesText.Object.DoPunchScale(new Vector3(0.3f, 0.3f, 0), ButtonTime);
        CallLater(nameof(OnClose), ButtonTime);
    }

    public void OnVideoButtonClicked(Button button)
    {
        if (!WindowTaps.TryTap(button))
            return;
        if (Internet.IsReachable)
            StartRoutine(ShowVideo(button.Object));
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
    }

    public IEnumerator<Wait> ShowVideo(SceneObject pressedButton)
    {
        yield return Wait.Seconds(ButtonTime);
        pressedButton.SetActive(false);
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.LifeScreen);
    }

    // ---- A life for a clip ----

    /// <summary>Offers the clip if the player had no life when the window opened.</summary>
    private void OnClipReady()
    {
        if (livesWhenOpened < 1 && !isVideoAwaited)
            Show(VideoButton, AdMobController.Instance.IsAdAvailable());
    }

    /// <summary>
    /// Every open window hears of the end of every clip. This asks whether it was the clip of this window.
    /// </summary>
    private bool IsOwnClip =>
        isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.LifeScreen;

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip)
            return;
        isVideoAwaited = false;
        CloudGateway.Instance.CountClip(ClipResult.Completed);
        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.TotalAdSeen, 1);
        InputController.Instance.DisableInputFor(ClipTime);
        // Before the new life closes this window: the next window must not open over the heart that flies to its place.
        var map = MapScreen.Instance;
        if (map != null)
            MapController.HoldQueue();
        Lives.AddLives(1);
        OnClose();
        if (map != null)
            map.StartRoutine(nameof(MapScreen.FlyHeart));
    }

    public void OnAdVideoFailed()
    {
        if (!IsOwnClip)
            return;
        isVideoAwaited = false;
        CloudGateway.Instance.CountClip(ClipResult.Failed);
    }

    // ---- Friends ----

    public void OnAskFriendsButtonPressed(Button button) => this.Tap(button, nameof(OnAskFriends), 0.4f);

    public void OnAskFriends()
    {
        OnClose();
        LoginGate.Open("Facebook-Lives");
    }

    // ---- What follows this window ----

    /// <summary>Opens the shop. When it has closed, this window comes back.</summary>
    private void OfferCoins()
    {
        var leadsOn = leadsToLevel;
        ScreenStack.Instance.StepAside(() =>
        {
            if (MapScreen.Instance != null)
                MapScreen.Instance.OpenLifeScreen(leadsOn);
        });
        ShopScreen.Open(nameof(LifeScreen));
    }

    private static void QueueWindowOfLevel()
    {
        var isOfTournament = UserProfile.PlayedEventName.Length > 0 && !LevelScreen.IsSeasonLevel;
        var window =
            !isOfTournament ? ScreenNames.BoostScreen
            : TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5) ? "LevelTournament_5_Boost"
            : "LevelTournament_10_Boost";
        MapController.Enqueue(new MapQueueEntry(window, true, PopupPriority.RuntimeCondition));
    }

    /// <summary>Our other games, for a player who has to wait for a life.</summary>
    private static void OfferOtherGames()
    {
        var isOnRoad =
            MapController.Instance != null && !LevelScreen.IsSeasonLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !GameUIController.Instance.CanShowOtherGames || !Internet.IsReachable)
            return;
        GameUIController.Instance.NoteOtherGamesShown();
        UserProfile.Instance.QueueOtherGames();
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null)
            part.SetActive(isShown);
    }
}
