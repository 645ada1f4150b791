using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament in which players are ranked by the ghosts that they catch in levels. It belongs to no league. It
/// comes only in seasons, which are switched off; a player who has a place in it plays it to the end.
/// </summary>
public sealed class GhostTournamentController : SlotTournament<GhostTournamentController>
{
    /// <summary>
    /// Settings keys: 1 once the player has looked at the list, so that the tournament's buttons show no mark for news.
    /// </summary>
    internal static readonly string[] BadgeKeys = ["badge_ghost", "badge_ghosttournament"];

    // ---- What it does differently from other tournaments ----

    public override ISlotClock EndClock => GhostTournamentClock.Instance;

    public override TournamentWindows Windows { get; } =
        new(
            Start: "CandyTournamentStartScreen",
            List: "CandyTournament_leaderboard",
            End: "CandyTournamentClosedScreen",
            Prize: "CandyTournament_Winner"
        );

    /// <summary>Settings and templates call this tournament "Candy".</summary>
    protected override string Prefix => "Candy";

    protected override string EventTable => TournamentTables.Ghosts;

    protected override string PrizeKey => "CandyTournament_Prize";

    protected override int RankWithoutPlace => -1;

    /// <summary>Caught ghosts change the player's place only when the next list comes.</summary>
    protected override bool RanksAtOnce => false;

    /// <summary>
    /// A player who has won all levels of the road can still catch ghosts in a tournament over levels of its own.
    /// </summary>
    protected override bool WaitsForNewLevels =>
        base.WaitsForNewLevels && !LevelTournamentManager.Instance.AreLevelsOpen;

    public override void AskForPrize(int rank) => SetPrize(GhostPrizes.Of(rank));

    protected override void AskForPlace(Action<RequestStatus> answer) => GhostPlaces.JoinOrResume(TournamentId, answer);

    protected override void SendClaim(Action<RequestStatus> answer) => GhostList.ClaimPrize(TournamentId, answer);

    protected override void OnBegun(bool isNew)
    {
        if (isNew)
        {
            Listeners.Call(OnWindowDue);
            return;
        }

        // A level may have been started before the cloud has answered.
        if (LevelScreen.Instance != null)
            LevelGhostBox.Show(LevelScreen.Instance);
        if (Board.Instance != null)
            Board.Instance.GhostCounts.Switch(true);
    }

    protected override void OnReset() => GhostBank.Empty();

    // ---- The player's place and points ----

    /// <summary>
    /// Settings key: the player's place in the list as they have seen it last. From there their row climbs to the
    /// present one.
    /// </summary>
    public const string ShownRankKey = "TournamentUserRank";

    private readonly ConfirmedScore confirmedScore = new();

    /// <summary>
    /// The player has just got a place. That in the next list counts as seen, so no climb to it is shown.
    /// </summary>
    private bool isNextRankSeen;

    protected override void OnPlaceTaken()
    {
        Settings.SetInt(SilentKey, 0);
        isNextRankSeen = true;
    }

    /// <summary>Ghosts caught so far in the level that is being played.</summary>
    public void ShowLevelScore(int score) => TellLevelScore(score);

    protected override void SendScore() => GhostList.SendScore(OwnScore, TournamentId);

    internal void OnScoreConfirmed(int score)
    {
        confirmedScore.Note(score);
        FetchPlayers();
    }

    protected override void AskForList() => GhostList.Fetch(TournamentStartTime, SlotNumber);

    /// <summary>
    /// A row of the player's with a lower score than theirs is written again, unless only the list lags behind.
    /// </summary>
    protected override bool IsOutdated(TournamentPlayer row) =>
        base.IsOutdated(row) && !confirmedScore.MayBeMissingInList(OwnScore);

    protected override void ReportListFetched()
    {
        if (isNextRankSeen)
            Settings.SetInt(ShownRankKey, OwnRank);
        isNextRankSeen = false;
        base.ReportListFetched();
    }

    // ---- Which windows the map opens ----

    /// <summary>
    /// The tournament has begun, or its result is known: the map opens the window that tells the player.
    /// </summary>
    public static event Action? OnWindowDue;

    /// <summary>The map has shown the result, and does not open it again by itself in this session.</summary>
    private bool isResultShown;

    /// <summary>The player has won a prize, and the map still has to lead to it.</summary>
    internal bool IsPrizeDue => ShouldShowRewardScreen && !isResultShown;

    internal void NoteResultShown() => isResultShown = true;

    /// <summary>Another player uses this device from now on. A prize that waits for them is shown.</summary>
    internal void ShowResultAgain() => isResultShown = false;

    protected override void TellResult(bool hasWon) => Listeners.Call(OnWindowDue);
}
