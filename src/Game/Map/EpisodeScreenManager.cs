using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Controls the map, in several files. Each time the map is shown, <c>Return</c> brings back its ground and plays what the last
/// level owes, and ends in <c>Queue</c>, which opens one after the other what waits for the player.
/// </summary>
public sealed partial class EpisodeScreenManager : Component
{
    public static EpisodeScreenManager? instance;

    /// <summary>The map only passes by on the way to the first level.</summary>
    public static bool IntroAnimationRunning;

    /// <summary>Raised with whether a theme is shown.</summary>
    public static event Action<bool>? OnThemeChanged;

    public EpisodeLevelData EpisodeData = new();

    /// <summary>The map shows the levels of a tournament.</summary>
    public bool isEventLevel;

    /// <summary>The return has not done its main part since the map was shown.</summary>
    public bool calledFromEnable = true;

    /// <summary>No window has opened by itself yet.</summary>
    public bool DisplayEpisodePopup = true;

    [Names(NameOf.Sound)]
    public string EventCheckMarkLevelAudio = "", StarWoosh = "", StarHit = "", levelResetSound = "";

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
        EpisodeData = new EpisodeLevelData();
    }

    protected override void OnEnable() => StartRoutine(EnableCoroutine());

    protected override void OnDisable()
    {
        CancelCalls(nameof(ShowAdsAfterFewSecondes));
        IsPopupFlowRunning = EpisodeData._isFromlevelFailed = isFromLevelComplete_spotad = IntroAnimationRunning = false;
        calledFromEnable = true;
        ForgetFlights();
        Show(_container_episodeContent, false);
        Listen(false);
    }

    private IEnumerator<Wait> EnableCoroutine()
    {
        while (!EpisodeScreen.IsLoaded) yield return Wait.Frame;
        isGiftAnimationRunning = false;
        GameUIController.instance.EnableBGSoundForUI();
        RestartReturn();
        Listen(true);
        CallLater(nameof(SetStatusForSaleButton), 1);
        CallLater(nameof(SetTitleText), 1);
        CallLater(nameof(checkLevelTournamentStatus), 2);
    }

    private bool isListening;

    private void Listen(bool listens)
    {
        if (isListening == listens) return;
        isListening = listens;
        if (listens) StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdated;
        else StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;
        if (listens) OrientationDetector.OnOrientationChanged += OrientationDetector_OnOrientationChanged;
        else OrientationDetector.OnOrientationChanged -= OrientationDetector_OnOrientationChanged;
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
