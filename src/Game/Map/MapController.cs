using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Controls the map, on which the player chooses a level. Each time the map is shown, a "return" brings back its ground
/// and plays what the last level owes (Return/MapController.Return.cs); then a queue opens, one after the other, the
/// windows that wait for the player (Queue/MapController.Queue.cs). Each event has its part of this class in its own
/// folder.
/// </summary>
public sealed partial class MapController : Component
{
    public static MapController? Instance { get; private set; }

    /// <summary>Raised with whether the levels of a season are shown in place of the road.</summary>
    public static event Action<bool>? OnSeasonChanged;

    public MapState State { get; private set; } = new();

    /// <summary>The map shows the five or ten levels of a tournament in place of the road.</summary>
    public bool ShowsTournament { get; private set; }

    private bool ShowsRoad => !ShowsTournament && !State.IsSeason;

    [Names(NameOf.Sound)]
    public string EventTickSound = "",
        StarWhoosh = "",
        StarHit = "",
        LevelResetSound = "";

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable() => StartRoutine(OpenWhenLoaded());

    protected override void OnDisable()
    {
        CancelCalls(nameof(ShowAdsAfterFewSeconds));
        ForgetWonLevel();
        Introduction.EndOnMap();
        ForgetFlights();
        Show(Ground, false);
        Listen(false);
    }

    private IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        GameUIController.Instance.PlayMenuMusic();
        RestartReturn();
        Listen(true);
        CallLater(nameof(UpdateOneTimeOffer), 1);
        CallLater(nameof(ShowLevelNumber), 1);
        CallLater(nameof(UpdateLevelTournamentButtons), 2);
    }

    private bool isListening;

    private void Listen(bool listens)
    {
        if (isListening == listens)
            return;
        isListening = listens;
        if (listens)
        {
            ScreenStack.OnScreenChanged += OnScreenChanged;
            OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        }
        else
        {
            ScreenStack.OnScreenChanged -= OnScreenChanged;
            OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        }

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
        if (part != null)
            part.SetActive(shown);
    }
}
