using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons and counts around the map: the play button, lives and coins, sales, events and friends.
/// <see cref="MapController"/> on the same object controls the map itself.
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

    /// <summary>The game has been in the background since <see cref="OnPauseChanged"/> was called last.</summary>
    private bool wasPaused;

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
        OpenMap();
        // The first launch leaves the map for level 1 before this has come to its end.
        if (IsGameLoaded && !hasSessionBegun)
            BeginSession();
    }

    protected override void OnDisable()
    {
        PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;
        ConsentController.OnConsentCompleted -= OnConsentCompleted;
        ListenWhileShown(false);
        if (heartFlies)
            EndHeart();
    }

    public void StartMusic()
    {
        if (Object.ActiveInTree)
            GameUIController.Instance.PlayMenuMusic();
    }

    protected override void OnStart() => StartRoutine(nameof(BeginSessionWhenLoaded));

    protected override void OnPause(bool paused) => OnPauseChanged(paused);

    public void OnPauseChanged(bool isPaused)
    {
        if (!isPaused && wasPaused)
            UpdateConnectButton();
        wasPaused = isPaused;
    }

    public void NoteGameLoaded() => IsGameLoaded = true;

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
