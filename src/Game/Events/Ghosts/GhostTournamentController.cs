using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament in which players are ranked by the ghosts that they catch in levels. It belongs to no league, and its
/// row in the cloud names the prizes. It comes only in seasons, which are switched off; whoever has a place in it plays
/// it to the end.
/// </summary>
public sealed partial class GhostTournamentController : SlotTournament<GhostTournamentController>
{
    /// <summary>
    /// Settings keys: 1 once the player has looked at the list, so that the tournament's buttons show no mark for news.
    /// </summary>
    internal static readonly string[] BadgeKeys = ["badge_ghost", "badge_ghosttournament"];

    private static CloudGateway Cloud => CloudGateway.Instance;

    // ---- What it does differently from other tournaments ----

    public override ISlotClock EndClock => GhostTournamentClock.Instance;

    public override TournamentWindows Windows { get; } =
        new(
            Start: "CandyTournamentStartScreen",
            List: "CandyTournament_leaderboard",
            End: "CandyTournamentClosedScreen",
            Prize: "CandyTournament_Winner"
        );

    protected override string Prefix => "Candy";

    protected override string EventTable => CloudGateway.GhostTable;

    protected override string PrizeKey => "CandyTournament_Prize";

    protected override int RankWithoutPlace => -1;

    protected override bool RanksAtOnce => false;

    /// <summary>Tournaments over levels of their own bring ghosts as well.</summary>
    protected override bool WaitsForNewLevels =>
        base.WaitsForNewLevels && !LevelTournamentManager.Instance.AreLevelsOpen;

    protected override void AskForPlace(Action<CloudGateway.RequestStatus> answer) =>
        Cloud.JoinOrResumeGhostTournament(TournamentId, answer);

    protected override void SendClaim(Action<CloudGateway.RequestStatus> answer) =>
        Cloud.ClaimGhostPrize(TournamentId, answer);

    protected override void OnPlaceTaken()
    {
        Settings.SetInt(SilentKey, 0);
        isNextRankSeen = true;
    }

    protected override void OnBegun(bool isNew)
    {
        if (isNew)
        {
            Listeners.Call(OnWindowDue, WindowKind.Start);
            return;
        }

        // A level may have been started before the cloud has answered.
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ShowGhostBox(true);
        if (Board.Instance != null)
            Board.Instance.GhostSweets.SetCountsShown(true);
    }

    protected override void OnReset() => DeleteBankedScores();

    // ---- Which windows the map opens ----

    /// <summary>The window that is due: the tournament has begun, or is over without or with a prize.</summary>
    public enum WindowKind
    {
        Start = 0,
        Close = 1,
        Win = 2,
    }

    /// <summary>The map hears which window it has to open.</summary>
    public static event Action<WindowKind>? OnWindowDue;

    /// <summary>The map has shown the result, and does not open it again by itself in this session.</summary>
    private bool isResultShown;

    /// <summary>The player has won a prize, and the map still has to lead to it.</summary>
    internal bool IsPrizeDue => ShouldShowRewardScreen && !isResultShown;

    internal void NoteResultShown() => isResultShown = true;

    /// <summary>Another player uses this device from now on. A prize that waits for them is shown.</summary>
    internal void ShowResultAgain() => isResultShown = false;

    protected override void TellResult(bool hasWon) =>
        Listeners.Call(OnWindowDue, hasWon ? WindowKind.Win : WindowKind.Close);

    // ---- Points that wait for the end of the event over five levels ----

    /// <summary>The <see cref="PointBank"/> of this tournament.</summary>
    internal const string BankKey = "GhostTournamentScore";

    internal static int BankedScore => Settings.GetInt(BankKey);

    /// <summary>All five levels are won, or their time is over: what they have brought counts from now on.</summary>
    public void HandOverBankedScore()
    {
        if (!Counts || LevelTournamentManager.Instance.CurrentTournament.TournamentType != TournamentType.Level_5)
            return;
        AddScore(BankedScore);
        DeleteBankedScores();
    }

    internal static void DeleteBankedScores() => Settings.Delete([.. PointBank.KeysOf(BankKey)]);

    // ---- Prizes ----

    /// <summary>Settings key: the prizes of the five <see cref="PrizeGroups"/>, divided by ";".</summary>
    internal const string RewardsKey = "CandyTournament_Rewards";

    /// <summary>
    /// The places 1, 2 and 3 have a prize each; 4 to 6 have the same one, and so have 7 to 10. These are the last
    /// places of the groups.
    /// </summary>
    private static readonly int[] PrizeGroups = [1, 2, 3, 6, Standings.LastPrize];

    public List<RewardItem> GetRewards(int rank) => RewardTexts.Read(RewardsOf(rank));

    /// <returns>Empty if the place wins nothing.</returns>
    private static string RewardsOf(int rank)
    {
        if (rank < 1)
            return "";
        var group = Array.FindIndex(PrizeGroups, lastRank => rank <= lastRank);
        return Settings.GetText(RewardsKey).Split(';').ElementAtOrDefault(group) ?? "";
    }

    public override void AskForPrize(int rank) => SetPrize(RewardsOf(rank));
}
