using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons and counts around the map: the play button, lives and coins, sales, events and friends. It also begins
/// the map when the game has been loaded. <see cref="MapController"/> on the same object controls the map itself.
/// </summary>
public sealed partial class MapScreen : Component, IBackKeyHandler
{
    private const string SafeArea = "SafeArea",
        Consent = "GDPR-Confirmation";

    public static MapScreen? Instance { get; private set; }

    /// <summary>
    /// All controllers of the game are awake. <see cref="NoteGameLoaded"/> says so, once in a session.
    /// </summary>
    public bool IsGameLoaded { get; private set; }

    public SceneObject? RemoveAdsContent,
        OtherGamesContainer,
        RateButton,
        MainMenuContent;

    /// <summary>Listens to windows and friends, which it does from the first map to the end of the game.</summary>
    private bool hasSubscribed;

    /// <summary>The game has been in the background since <see cref="OnPauseChanged"/> was called last.</summary>
    private bool wasPaused;

    /// <summary>The map has been shown since the game began.</summary>
    private bool hasStarted;

    public static bool IsLoaded => Instance != null && Instance.IsGameLoaded;

    private static MapController? Map => MapController.Instance;

    private static ScreenStack Stack => ScreenStack.Instance;

    private bool IsOnTop => Stack.PeekScreen() == Object;

    /// <summary>The levels of an event are shown.</summary>
    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        // As the game begins, the music wakes after the map. Later it starts at once: a clip that opens then silences
        // it.
        if (IsGameLoaded)
            StartMusic();
        else
            CallLater(nameof(StartMusic), 0);
        RestartOpening();
        // The first launch leaves the map before it has begun.
        if (IsGameLoaded && !hasStarted)
            StartAgain();
    }

    protected override void OnDisable()
    {
        PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;
        ConsentController.OnConsentCompleted -= OnConsentCompleted;
        Listen(false);
        if (heartFlies)
            EndHeart();
    }

    public void StartMusic()
    {
        if (Object.ActiveInTree)
            GameUIController.Instance.PlayMenuMusic();
    }

    protected override void OnStart() => StartRoutine(nameof(StartWhenLoaded));

    protected override void OnPause(bool paused) => OnPauseChanged(paused);

    public void OnPauseChanged(bool isPaused)
    {
        if (!isPaused && wasPaused)
            UpdateConnectButton();
        wasPaused = isPaused;
    }

    public void NoteGameLoaded() => IsGameLoaded = true;

    /// <summary>Opens the map anew, and fills what depends on the profile, lives and events.</summary>
    public void RefreshMap()
    {
        RestartOpening();
        CallLater(nameof(StartAgain), 1);
        UserProfile.ShowCoinBalance();
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
        if (Map != null)
        {
            Map.UpdateOneTimeOffer();
            Map.ShowTournamentButtons();
            Map.ShowNextGift();
        }

        CallLater(nameof(RemindOfErasure), 0.5f);
    }

    /// <summary>
    /// Begins to open the map, from the question for consent on. Each time the map is shown, and again when the game
    /// has been loaded.
    /// </summary>
    public void RestartOpening()
    {
        ConsentController.OnConsentCompleted -= OnConsentCompleted;
        ConsentController.OnConsentCompleted += OnConsentCompleted;
        CallLater(nameof(AskForConsent), 0.1f);
        if (!Object.ActiveInTree)
            return;
        StopRoutine(nameof(OpenWhenLoaded));
        StartRoutine(nameof(OpenWhenLoaded));
    }

    /// <summary>Each time the map is shown: fills the buttons, and makes the map the window on top.</summary>
    public IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!IsGameLoaded)
            yield return Wait.Frame;
        Subscribe();
        if (AdRemoval.IsOwned)
            Show(RemoveAdsContent, false);
        QueueUpdateReward();
        if (Map != null)
            Map.UpdateOneTimeOffer();
        Listen(true);
        SetLeagueButtons();
        if (Map != null)
            Map.ShowEventButtons();
        CallLater(nameof(PushOnStack), 1);
        ShowCrownOnPlayButton(false);
        UpdateConnectButton();
        CallLater(nameof(UpdatePlayButton), 0.2f);
        CallLater(nameof(ShowOtherGames), 1);
    }

    /// <summary>Gives coins to players who have gone for a newer version of the game, and have it now.</summary>
    private static void QueueUpdateReward()
    {
        if (!Settings.Has(GameUpdateScreen.OldVersionKey))
            return;
        var isStillOld = Settings.GetText(GameUpdateScreen.OldVersionKey) == UserProfile.Instance.AppVersion;
        if (isStillOld)
        {
            Settings.Delete(GameUpdateScreen.OldVersionKey);
            return;
        }

        // The window deletes the key as it pays.
        MapController.HoldQueue();
        MapController.Enqueue(
            new MapQueueEntry(MapController.UpdateGift, isWindow: true, PopupPriority.RuntimeCondition),
            isNext: true
        );
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance)
            Stack.PushScreen(Object);
        else
            Log.Info("The screen stack is not there yet");
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    /// <summary>
    /// Repeats <see cref="StartWhenLoaded"/>, which ends if the map is left before the game has been loaded.
    /// </summary>
    public void StartAgain()
    {
        StopRoutine(nameof(StartWhenLoaded));
        if (Object.ActiveInTree)
            StartRoutine(nameof(StartWhenLoaded));
    }

    /// <summary>
    /// The first time that the map is shown: lets the header come in, and shows what belongs to testers and offers.
    /// </summary>
    public IEnumerator<Wait> StartWhenLoaded()
    {
        while (!IsGameLoaded)
            yield return Wait.Frame;
        if (!hasStarted && !IsEvent)
            StartRoutine(ComeIn());
        hasStarted = true;
        ShowTesterFields();
        GameUIController.Instance.ActivateParticleSpawner();
        Analytics.Instance.LogScreen("episode_screen");
        Object.ShowPart(SafeArea + "/sale-container", false);
        CallLater(nameof(FetchFriendRequests), 0.2f);
        var offers = OfferController.Instance;
        if (!offers.IsOfferAnnounced && !offers.IsOfferAvailable)
            Show(OfferContainer, false);
        else if (OfferContainer != null)
            CallLater(nameof(ShowOfferButton), 0.1f);
    }

    /// <summary>
    /// Lets the header with lives and coins slide in. It waits above the window until the title picture of the game has
    /// left.
    /// </summary>
    private static IEnumerator<Wait> ComeIn()
    {
        if (Map == null)
            yield break;
        // Chosen once. If the window is turned meanwhile, the tweens for its new shape would take the place above it
        // for the header's own.
        var entrance = Map.TweensOf("EPI-1");
        do
        {
            foreach (var tween in entrance)
                tween.Restart();
            yield return Wait.Frame;
        } while (Stage.Current.FindAll<SplashScreen>().Count > 0);
    }

    public void FetchFriendRequests() => FacebookManager.Instance.FetchAppRequests();

    /// <summary>
    /// Pictures of our other games: only where no event hides them, and for nobody who has paid to see no ads.
    /// </summary>
    public void ShowOtherGames() => Show(OtherGamesContainer, !IsEvent && !AdRemoval.IsOwned);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
