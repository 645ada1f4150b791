using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament in which players are ranked by the ghosts that they catch in levels. It runs as all ranked
/// tournaments do (see <see cref="SlotTournament{T}"/>), belongs to no league, and comes in seasons. Settings and
/// templates call it "Candy".
/// </summary>
public sealed class GhostTournamentController : SlotTournament<GhostTournamentController>
{
    /// <summary>
    /// Settings keys: 1 once the player has tapped the map's button or seen the list. The button goes by the first one,
    /// and shows no mark for news then. Nothing reads the second.
    /// </summary>
    internal static readonly string[] BadgeKeys = ["badge_ghost", "badge_ghosttournament"];

    /// <summary>
    /// Settings key, as the leagues have them for a warning that the player does not want. This tournament has no such
    /// warning: it only stores 0, and nothing reads it.
    /// </summary>
    private const string UnwantedWarningKey = "CandyTournamentShowRescue";

    /// <summary>
    /// The tournament has begun, or its result is known: the map opens the window that tells the player.
    /// </summary>
    public static event Action? OnWindowDue;

    // ---- What it is called, and who runs it ----

    public override ISlotClock EndClock => GhostTournamentClock.Instance;

    public override TournamentWindows Windows { get; } =
        new(
            Start: "CandyTournamentStartScreen",
            List: "CandyTournament_leaderboard",
            NoPrize: "CandyTournamentClosedScreen",
            Prize: "CandyTournament_Winner"
        );

    private protected override ISlotCloud Cloud { get; } = new GhostCloud();

    private protected override TournamentNames Names { get; } =
        new(TournamentTables.Ghosts, SettingsPrefix: "Candy", PrizeKey: "CandyTournament_Prize");

    // ---- The player takes part ----

    /// <summary>
    /// Ghosts come in new levels. A player who has won all of the road can still catch some in a tournament over levels
    /// of its own.
    /// </summary>
    protected override bool WaitsForNewLevels =>
        UserProfile.HasWonAll
        && UserProfile.TotalLevels >= PublishedLevels.Count
        && !LevelTournamentManager.Instance.AreLevelsOpen;

    protected override void OnPlaceTaken()
    {
        isFirstListAwaited = true;
        Settings.SetInt(UnwantedWarningKey, 0);
    }

    protected override void OnStarted(bool isNew)
    {
        if (isNew)
            Listeners.Call(OnWindowDue);
        else
            CountInOpenLevel();
    }

    /// <summary>The player may have started a level before the cloud has answered.</summary>
    private static void CountInOpenLevel()
    {
        if (LevelScreen.Instance == null || !LevelGhostBox.AreGhostsCounted)
            return;
        LevelGhostBox.Show(LevelScreen.Instance);
        if (Board.Instance != null)
            Board.Instance.GhostCounts.SetEnabled(true);
    }

    // ---- Their ghosts and their rank ----

    /// <summary>
    /// Since the player got their place, or the game found it again after a start, no list has come. Their rank in the
    /// first one counts as seen.
    /// </summary>
    private bool isFirstListAwaited;

    /// <summary>The player looks at the list: its buttons show no mark for news any more.</summary>
    internal static void MarkListSeen()
    {
        foreach (var key in BadgeKeys)
            Settings.SetInt(key, 1);
    }

    /// <summary>Ghosts caught so far in the level that is being played.</summary>
    public void ShowLevelScore(int score) => RaiseLevelScoreChanged(score);

    /// <summary>The next list ranks the player anew, and shows how they climb.</summary>
    protected override bool SortsImmediately => false;

    protected override void OnListFetched()
    {
        if (isFirstListAwaited)
            SeenGhostRank.Store(PlayerRank);
        isFirstListAwaited = false;
    }

    // ---- The result ----

    /// <summary>
    /// The player has seen the prize. Until the next start of the game, the map does not open it again by itself.
    /// </summary>
    private bool isResultShown;

    protected override void AnnounceResult(bool hasWon) => Listeners.Call(OnWindowDue);

    /// <summary>The player has won a prize, and the map still has to lead to it.</summary>
    internal bool IsPrizeDue => HasWonPrize && !isResultShown;

    internal void MarkResultShown() => isResultShown = true;

    protected override void OnReset()
    {
        GhostBank.Clear();
        // The next tournament is news again, and has a result of its own.
        Settings.Delete(BadgeKeys);
        isResultShown = false;
    }
}
