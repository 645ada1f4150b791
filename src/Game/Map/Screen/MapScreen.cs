using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player sees around the map: the play button, lives and coins, the side buttons and, before the first level, the
/// question for consent. <see cref="MapController"/> beside it controls the map itself.
/// </summary>
public sealed partial class MapScreen : Component, IBackKeyHandler
{
    private const string SafeArea = "SafeArea", Consent = "GDPR-Confirmation";

    public static MapScreen? Instance { get; private set; }

    /// <summary>The game's controllers are awake.</summary>
    public bool IsGameLoaded { get; private set; }

    public SceneObject? RemoveAdsContent, OtherGamesContainer, RateButton, MainMenuContent;

    private bool hasSubscribed, wasPaused, hasStarted;

    public static bool IsLoaded => Instance != null && Instance.IsGameLoaded;

    private static MapController? Map => MapController.Instance;

    private static ScreenStack Stack => ScreenStack.Instance;

    private bool IsOnTop => Stack.PeekScreen() == Object;

    /// <summary>The levels of an event are shown.</summary>
    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        // As the game begins, the music wakes after the map. Later it starts at once: a clip that opens then silences it.
        if (IsGameLoaded) StartMusic();
        else CallLater(nameof(StartMusic), 0);
        RestartOpening();
        // The first launch leaves the map before it has begun.
        if (IsGameLoaded && !hasStarted) StartAgain();
    }

    protected override void OnDisable()
    {
        PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;
        Listen(false);
        if (heartFlies) EndHeart();
    }

    public void StartMusic()
    {
        if (Object.ActiveInTree) GameUIController.Instance.PlayMenuMusic();
    }

    protected override void OnStart() => StartRoutine(nameof(StartWhenLoaded));

    protected override void OnPause(bool paused) => OnPauseChanged(paused);

    public void OnPauseChanged(bool isPaused)
    {
        if (!isPaused && wasPaused) UpdateConnectButton();
        wasPaused = isPaused;
    }

    public void NoteGameLoaded() => IsGameLoaded = true;

    /// <summary>Everything that the map asks is there: it fills what depends on it.</summary>
    public void AfterInit()
    {
        RestartOpening();
        CallLater(nameof(StartAgain), 1);
        UserProfile.ShowCoinBalance();
        if (LifeController.Instance != null) LifeController.Instance.NotifyLifeCount();
        if (Map != null)
        {
            Map.UpdateSaleButton();
            Map.ShowTournamentButtons();
            Map.ShowNextGift();
        }

        CallLater(nameof(RemindOfErasure), 0.5f);
    }

    public void RestartOpening()
    {
        ConsentController.OnConsentCompleted -= OnConsentCompleted;
        ConsentController.OnConsentCompleted += OnConsentCompleted;
        CallLater(nameof(AskForConsent), 0.1f);
        if (!Object.ActiveInTree) return;
        StopRoutine(nameof(OpenWhenLoaded));
        StartRoutine(nameof(OpenWhenLoaded));
    }

    public IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!IsGameLoaded) yield return Wait.Frame;
        if (!hasSubscribed)
        {
            hasSubscribed = true;
            ScreenStack.OnScreenChanged += OnScreenChanged;
            FacebookManager.OnInitCompleted += OnInitCompleted;
            FacebookManager.OnLoginCompleted += OnLoginCompleted;
            FacebookManager.OnLogoutCompleted += OnLoginCompleted;
        }

        if (AdRemoval.IsOwned) Show(RemoveAdsContent, false);
        QueueUpdateReward();
        if (Map != null) Map.UpdateSaleButton();
        Listen(true);
        SetLeagueButtons();
        if (Map != null) Map.ShowEventButtons();
        CallLater(nameof(PushOnStack), 1);
        ShowCrownOnPlayButton(false);
        UpdateConnectButton();
        CallLater(nameof(UpdatePlayButton), 0.2f);
        CallLater(nameof(ShowOtherGames), 1);
    }

    /// <summary>The game has been replaced by a newer one, which is worth a gift.</summary>
    private void QueueUpdateReward()
    {
        if (!Settings.Has(GameUpdateScreen.OldVersionKey)) return;
        // Its window forgets the old version as it pays.
        if (Settings.GetText(GameUpdateScreen.OldVersionKey) == UserProfile.Instance.AppVersion) Settings.Delete(GameUpdateScreen.OldVersionKey);
        else
        {
            MapController.HoldQueue();
            MapController.Enqueue(new MapQueueEntry(MapController.UpdateGift, isWindow: true, PopupPriority.RuntimeCondition), isNext: true);
        }
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance) Stack.PushScreen(Object);
        else Log.Info("The screen stack is not there yet");
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    public void StartAgain()
    {
        StopRoutine(nameof(StartWhenLoaded));
        if (Object.ActiveInTree) StartRoutine(nameof(StartWhenLoaded));
    }

    public IEnumerator<Wait> StartWhenLoaded()
    {
        while (!IsGameLoaded) yield return Wait.Frame;
        if (!hasStarted && !IsEvent) StartRoutine(ComeIn());
        hasStarted = true;
        ShowTesterFields();
        GameUIController.Instance.ActivateParticleSpawner();
        Analytics.Instance.LogScreen("episode_screen");
        Object.ShowPart(SafeArea + "/sale-container", false);
        CallLater(nameof(FetchFriendRequests), 0.2f);
        var offers = OfferController.Instance;
        if (!offers.IsOfferAnnounced && !offers.IsOfferAvailable) Show(OfferContainer, false);
        else if (OfferContainer != null) CallLater(nameof(ShowOfferButton), 0.1f);
    }

    /// <summary>The header stays above the window until the title has left.</summary>
    private static IEnumerator<Wait> ComeIn()
    {
        if (Map == null) yield break;
        // Chosen once: after a turn of the window another one would take the place above it for the header's own.
        var entrance = Map.TweensOf("EPI-1");
        do
        {
            foreach (var tween in entrance) tween.Restart();
            yield return Wait.Frame;
        } while (Stage.Current.FindAll<SplashScreen>().Count > 0);
    }

    public void FetchFriendRequests() => FacebookManager.Instance.FetchAppRequests();

    /// <summary>Pictures of our other games: only where no event hides them, and for nobody who has paid to see no ads.</summary>
    public void ShowOtherGames() => Show(OtherGamesContainer, !IsEvent && !AdRemoval.IsOwned);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
