using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map on which the player chooses a level. This knows which levels it shows, and what it still has to do for the
/// last level; <see cref="ReturnToMap"/> does that each time the map is shown. MapController.Parts.cs leads to the
/// parts of the map.
/// </summary>
public sealed partial class MapController : Component
{
    public static MapController? Instance { get; private set; }

    [Names(NameOf.Sound)]
    public string EventTickSound = "";

    // ---- What it shows ----

    public MapState State { get; } = new();

    /// <summary>The map shows the five or ten levels of a tournament in place of the road.</summary>
    public bool ShowsTournament => !LevelScreen.IsOrdinaryLevel;

    public bool ShowsRoad => !ShowsTournament && !State.IsSeason;

    internal int NewestEpisode => UserProfile.Instance.Episodes.NumberOf(UserProfile.LastUnlockedLevel, "");

    // ---- What it is busy with ----

    private ReturnToMap ReturnToMap => Object.Require<ReturnToMap>();

    internal static bool IsMapOnTop => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    /// <inheritdoc cref="ReturnToMap.IsRunning"/>
    public bool IsReturning => ReturnToMap.IsRunning;

    /// <summary>No window is open or due, and nothing is left to do for the last level.</summary>
    internal bool IsIdle
    {
        get
        {
            var isFreeOfWindows = IsMapOnTop && MapQueue.Entries.Count == 0;
            var isBusy = IsReturning || IntroductionProgress.IsOnMap || State.UnlocksLevel || State.OpensLevelWindow;
            return isFreeOfWindows && !isBusy;
        }
    }

    // ---- What the last level leaves to do ----

    internal TournamentWalk TournamentWalk { get; } = new();

    /// <summary>
    /// A level is over, and the map is about to be shown: notes what it has to do for that level. If an earlier return
    /// was cut short, what it has left undone stays noted, too.
    /// </summary>
    public void OnLevelEnded(FinishedLevel finished)
    {
        State.Apply(finished);
        TournamentWalk.Apply(finished);
        Object.Require<LeagueFlights>().RecordWin(finished.Win);
        if (finished.ShowsLeagueList)
            LeagueManager.Instance.ListNews.MarkLevelPlayed();
        Object.Require<TreasureOnMap>().RecordWin(finished.Win);
        // The starter pack is not offered in the middle of a tournament, only when the player has to start over.
        if (LevelScreen.IsOrdinaryLevel || finished.StartsOverFrom > 0)
            StarterPackController.Instance.OnLevelEnded();
    }

    /// <summary>
    /// The player leaves the map of a tournament or a season: nothing that its last level has set going opens or moves
    /// any more.
    /// </summary>
    public void ClearTournamentLevel()
    {
        MapQueue.Clear();
        State.CancelLevelWindow();
        TournamentWalk.Reset();
    }

    /// <inheritdoc cref="ReturnToMap.Restart"/>
    public void RestartReturn() => ReturnToMap.Restart();

    /// <summary>The window that celebrates a new land has closed: the pin walks to its first level.</summary>
    public void WalkToNewLand()
    {
        State.UnlockLevel();
        RestartReturn();
    }

    // ---- Its life ----

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void OnEnable()
    {
        ScreenEvents.OnScreenChanged += QueueRunner.OnScreenChanged;
        StartRoutine(OpenWhenLoaded());
    }

    private IEnumerator<Wait> OpenWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        GameUIController.Instance.PlayMenuMusic();
        RestartReturn();
    }

    protected override void OnDisable()
    {
        ScreenEvents.OnScreenChanged -= QueueRunner.OnScreenChanged;
        State.ClearWonLevel();
        IntroductionProgress.EndOnMap();
        if (Ground != null)
            Ground.SetActive(false);
    }
}
