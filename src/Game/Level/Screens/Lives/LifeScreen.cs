using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// New lives: all of them for coins, one for a clip, or one after the other by waiting. Opened for want of a life it closes
/// as soon as there is one. Opened on the way into a level it leads on there.
/// </summary>
public sealed class LifeScreen : Component, IBackKeyHandler, IWindow
{
    private const float ButtonTime = 0.5f, ClipTime = 1;

    private const int RefillPrice = 12;

    public string LifeAddedSound = "";

    public SceneObject? AskFriendsButton, RefillButton, VideoButton;

    /// <summary>What the countdown counts; they go when all lives are there.</summary>
    public SceneObject? RefillInstruction, TimeLeft;

    public TextView? PriceText, LivesText, RefillTimeText;

    /// <summary>The window of the level follows if the player has a life by then.</summary>
    private bool leadsToLevel;

    private bool isClosedByPlayer;

    /// <summary>Lives when the window opened.</summary>
    private int livesWhenOpened;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    /// <summary>The player needs a life for the level that was chosen.</summary>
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
        if (PriceText != null) PriceText.Text = RefillPrice.ToString(CultureInfo.InvariantCulture);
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
        if (leadsToLevel && hasLife) LeadOn();
        leadsToLevel = false;
        var isOnRoad = MapController.Instance != null && !LevelScreen.IsThemeLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isClosedByPlayer || hasLife || !isOnRoad || !GameUIController.Instance.CanShowOtherGames || !Internet.IsReachable) return;
        GameUIController.Instance.NoteOtherGamesShown();
        UserProfile.Instance.QueueOtherGames();
    }

    /// <summary>Whoever comes back may have got a life meanwhile.</summary>
    protected override void OnPause(bool paused)
    {
        if (paused || Lives.LivesCount < 1 || livesWhenOpened > 0) return;
        InputController.Instance.DisableInputFor(1);
        CallLater(nameof(OnClose), 1);
    }

    public bool OnBackButton() => true;

    /// <summary>The level's window opens when this one has gone, but not before the heart of a clip has landed.</summary>
    void IWindow.OnClosed()
    {
        if (leadsToLevel && Lives.LivesCount > 0 && !MapController.IsQueueHeld) Darkness.StayFor(Object.Require<WindowTransition>().CloseDelay);
    }

    // ---- What is shown ----

    public void OnLifeTimerUpdate(string timer)
    {
        if (RefillTimeText != null) RefillTimeText.Text = timer;
    }

    public void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        if (LivesText != null) LivesText.Text = livesCount.ToString(CultureInfo.InvariantCulture);
        Show(RefillInstruction, !isFull);
        Show(TimeLeft, !isFull);
        if (livesWhenOpened < 1 && livesCount > 0) OnClose();
    }

    // ---- Buttons ----

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        isClosedByPlayer = true;
        this.Tap(button, nameof(OnClose), ButtonTime);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnRefillClick(Button button)
    {
        if (WindowTaps.TryTap(button, 1)) CallLater(nameof(OnRefill), ButtonTime);
    }

    /// <summary>Coins and lives change in one call, so they are on disk together.</summary>
    public void OnRefill()
    {
        if (Lives.LivesCount >= LifeController.MaxLivesCount)
        {
            OnClose();
            return;
        }

        if (!UserProfile.SpendCoins(RefillPrice, showsWait: true))
        {
            OfferCoins();
            return;
        }

        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.LifeCoinSpent, RefillPrice);
        Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, VirtualItem.Life, RefillPrice);
        // They are seen to arrive before the window closes.
        livesWhenOpened = LifeController.MaxLivesCount;
        Lives.AddLives(LifeController.MaxLivesCount);
        Object.PlaySound(LifeAddedSound);
        if (LivesText != null) LivesText.Object.DoPunchScale(new Vector3(0.3f, 0.3f, 0), ButtonTime);
        CallLater(nameof(OnClose), ButtonTime);
    }

    public void OnVideoButtonClicked(Button button)
    {
        if (!WindowTaps.TryTap(button)) return;
        if (Internet.IsReachable) StartRoutine(ShowVideo(button.Object));
        else ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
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
        if (livesWhenOpened < 1 && !isVideoAwaited) Show(VideoButton, AdMobController.Instance.IsAdAvailable());
    }

    private bool IsOwnClip => isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.LifeScreen;

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        CloudGateway.Instance.CountClip(ClipResult.Completed);
        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.TotalAdSeen, 1);
        InputController.Instance.DisableInputFor(ClipTime);
        // First: the life closes this window, and the next one must not open over the flying heart.
        var map = MapScreen.Instance;
        if (map != null) MapController.HoldQueue();
        Lives.AddLives(1);
        OnClose();
        if (map != null) map.StartRoutine("FlyHeart");
    }

    public void OnAdVideoFailed()
    {
        if (!IsOwnClip) return;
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

    // ---- The ways on ----

    /// <summary>The shop brings this window back when it closes.</summary>
    private void OfferCoins()
    {
        var leadsOn = leadsToLevel;
        ScreenStack.Instance.StepAside(() =>
        {
            if (MapScreen.Instance != null) MapScreen.Instance.OpenLifeScreen(leadsOn);
        });
        ShopScreen.Open(nameof(LifeScreen));
    }

    /// <summary>The level was chosen before.</summary>
    private static void LeadOn()
    {
        var window = UserProfile.PlayedEventName.Length == 0 || LevelScreen.IsThemeLevel ? ScreenNames.BoostScreen
            : TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5) ? "LevelTournament_5_Boost"
            : "LevelTournament_10_Boost";
        MapController.Enqueue(new MapQueueEntry(window, true, PopupPriority.RuntimeCondition));
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null) part.SetActive(isShown);
    }
}
