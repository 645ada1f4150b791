using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament of ghosts. It knows no leagues, and its own row names the prizes. Seasons switch it off for newcomers;
/// whoever takes part plays it to the end.
/// </summary>
public sealed class GhostTournamentController : SlotTournament<GhostTournamentController>
{
    /// <summary>Settings key: the place that the player has seen last.</summary>
    public const string ShownRankKey = "TournamentUserRank";

    /// <summary>Settings keys: the prizes of all places, and the points that the five levels have brought so far.</summary>
    internal const string RewardsKey = "CandyTournament_Rewards", BankKey = "GhostTournamentScore";

    /// <summary>Settings keys: the player has looked at the list.</summary>
    internal static readonly string[] BadgeKeys = ["badge_ghost", "badge_ghosttournament"];

    /// <summary>The last place of each group that shares a prize.</summary>
    private static readonly int[] PrizeGroups = [1, 2, 3, 6, Standings.LastPrize];

    public enum WindowKind
    {
        Start = 0,
        Close = 1,
        Win = 2,
    }

    /// <summary>The map has shown the result, and does not open it again by itself in this session.</summary>
    private bool isResultShown;

    /// <summary>The player has won a prize, and the map still has to lead to it.</summary>
    internal bool IsPrizeDue => ShouldShowRewardScreen && !isResultShown;

    internal void NoteResultShown() => isResultShown = true;

    /// <summary>Somebody else plays: a prize that waits is shown to them, too.</summary>
    internal void ShowResultAgain() => isResultShown = false;

    /// <summary>The place in the next list counts as seen: no climb to it is shown.</summary>
    private bool shouldSaveRank;

    public static event Action<WindowKind>? OnWindowDue;

    public override ISlotClock EndClock => GhostTournamentClock.Instance;

    public override TournamentWindows Windows { get; } = new("CandyTournamentStartScreen", "CandyTournament_leaderboard", "CandyTournamentClosedScreen", "CandyTournament_Winner");

    protected override string Prefix => "Candy";

    protected override string EventTable => CloudGateway.GhostTable;

    protected override string PrizeKey => "CandyTournament_Prize";

    protected override int RankOutside => -1;

    protected override bool RanksAtOnce => false;

    /// <summary>Tournaments over levels of their own bring ghosts as well.</summary>
    protected override bool WaitsForNewLevels => base.WaitsForNewLevels && !LevelTournamentManager.Instance.IsTournamentActivated;

    private static CloudGateway Cloud => CloudGateway.Instance;

    private string IdText => TournamentId.ToString(CultureInfo.InvariantCulture);

    protected override void AskForPlace(Action<CloudGateway.RequestStatus> answer) => Cloud.JoinOrResumeGhostTournament(UserProfile.PlayerId, IdText, answer);

    protected override void AskForList() => Cloud.FetchGhostPlayers(TournamentStartTime, SlotNumber);

    protected override void SendScore() => Cloud.SendGhostScore(OwnScore, IdText);

    /// <summary>Seconds. The list comes from an index, which may lag behind what the cloud has confirmed.</summary>
    private const double IndexLag = 60;

    private (int Score, double Time) told;

    internal void OnTold(int score)
    {
        told = (score, Stage.Current.RealTime);
        FetchPlayers();
    }

    /// <summary>If another device has written less meanwhile, a later list shows it.</summary>
    protected override bool IsOutdated(TournamentPlayer row) =>
        base.IsOutdated(row) && (told.Score < OwnScore || Stage.Current.RealTime - told.Time > IndexLag);

    protected override void SendClaim(Action<CloudGateway.RequestStatus> answer) => Cloud.ClaimGhostPrize(IdText, answer);

    protected override void OnPlaceTaken()
    {
        Settings.SetInt(SilentKey, 0);
        shouldSaveRank = true;
    }

    protected override void OnBegun(bool isNew)
    {
        if (isNew) Listeners.Call(OnWindowDue, WindowKind.Start);
        else
        {
            if (LevelScreen.Instance != null) LevelScreen.Instance.ShowGhostBox(true);
            if (Board.Instance != null) Board.Instance.GhostSweets.ShowCounts(true);
        }
    }

    // ---- Points ----

    /// <summary>Ghosts caught so far in the level that is being played.</summary>
    public void ShowLevelScore(int score) => TellLevelScore(score);

    /// <summary>All five levels are won, or their time is over: what they have brought counts from now on.</summary>
    public void HandOverBankedScore()
    {
        if (!Counts || LevelTournamentManager.Instance.CurrentTournament.TournamentType != TournamentType.Level_5) return;
        AddScore(BankedScore);
        DeleteBankedScores();
    }

    internal static int BankedScore => Settings.GetInt(BankKey);

    internal static void DeleteBankedScores() => Settings.Delete([.. PointBank.KeysOf(BankKey)]);

    public override void ReportListFetched()
    {
        if (shouldSaveRank) Settings.SetInt(ShownRankKey, OwnRank);
        shouldSaveRank = false;
        base.ReportListFetched();
    }

    // ---- The end ----

    public List<RewardItem> GetRewards(int rank) => RewardTexts.Read(RewardsOf(rank));

    private static string RewardsOf(int rank) =>
        rank < 1 ? "" : Settings.GetText(RewardsKey).Split(';').ElementAtOrDefault(Array.FindIndex(PrizeGroups, last => rank <= last)) ?? "";

    public override void AskForPrize(int rank) => SetPrize(RewardsOf(rank));

    protected override void TellResult(bool hasWon) => Listeners.Call(OnWindowDue, hasWon ? WindowKind.Win : WindowKind.Close);

    protected override void OnReset() => DeleteBankedScores();
}
