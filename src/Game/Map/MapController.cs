using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Controls the map, in several files. Each time the map is shown, <c>Return</c> brings back its ground and plays what the last
/// level owes, and ends in <c>Queue</c>, which opens one after the other what waits for the player.
/// </summary>
public sealed partial class MapController : Component
{
    public static MapController? Instance { get; private set; }

    /// <summary>Raised with whether a theme is shown.</summary>
    public static event Action<bool>? OnThemeChanged;

    public MapState State { get; private set; } = new();

    /// <summary>The map shows the levels of a tournament.</summary>
    public bool ShowsTournament { get; private set; }

    [Names(NameOf.Sound)]
    public string EventTickSound = "", StarWhoosh = "", StarHit = "", LevelResetSound = "";

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    protected override void OnEnable() => StartRoutine(OpenWhenLoaded());

    protected override void OnDisable()
    {
        CancelCalls(nameof(ShowAdsAfterFewSeconds));
        isAfterWonLevel = false;
        Introduction.EndOnMap();
        ForgetFlights();
        Show(Ground, false);
        Listen(false);
    }

    private IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!MapScreen.IsLoaded) yield return Wait.Frame;
        isGiftAnimationRunning = false;
        GameUIController.Instance.PlayMenuMusic();
        RestartReturn();
        Listen(true);
        CallLater(nameof(UpdateSaleButton), 1);
        CallLater(nameof(ShowLevelNumber), 1);
        CallLater(nameof(UpdateLevelTournamentButtons), 2);
    }

    private bool isListening;

    private void Listen(bool listens)
    {
        if (isListening == listens) return;
        isListening = listens;
        if (listens) ScreenStack.OnScreenChanged += OnScreenChanged;
        else ScreenStack.OnScreenChanged -= OnScreenChanged;
        if (listens) OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        else OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        // Each event has its news, and what it hears, in its own room.
        ListenToDays(listens);
        ListenToGhosts(listens);
        ListenToStreak(listens);
        ListenToLeagues(listens);
        ListenToGifts(listens);
        ListenToRounds(listens);
        ListenToOtherGames(listens);
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }
}
