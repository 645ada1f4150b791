using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's league, and the tournament that decides about it. First the player earns a place in it; in the end the best of a slot
/// rise, the last ones fall.
/// </summary>
public sealed partial class LeagueManager : Singleton<LeagueManager>
{
    public const string TypeKey = "League_TournamentType", EntryRewardKey = "League_EntryRewardGiven", NewsKey = "League_DisaplyChangePopup",
        ClaimedKey = "IsRewardClaimed", RankKey = "League_UserRank", SeenKey = "League_startScreen";

    internal const string GreetedKey = "IsShowedLeagueEntryPopup", BadgeKey = "badge_league";

    private const string PrizeTakenKey = "IsLeagueRewardClaimed", LeagueKey = "CurrentLeagueStatus", ChangeKey = "League_ChangeStatusTo", LeagueBeforeKey = "League_CurrentLeague", SettledKey = "League_SettledTournament",
        TargetKey = "League_MinimumScore", UpgradeKey = "League_UpgradeValue", DegradeKey = "League_DegradeValue";

    private const int UsualUpgrade = 10, UsualDegrade = 50, Percent = 100, DefaultRequestMinutes = 5, SecondsAMinute = 60;

    /// <summary>Smaller slots have fixed numbers for each league: how many rise, and from which place on players fall.</summary>
    private const int MinimumUsersForDegrade = 15;

    private static readonly (int Up, int Down)[] SmallSlots = [(10, 0), (7, 2), (5, 3), (3, 5), (0, 7)];

    private static readonly string[] TournamentKeys =
    [
        DegradeKey, UpgradeKey, TargetKey, EntryScoreKey, EntryKey(nameof(LeagueTournamentType.Blast)), EntryKey(nameof(LeagueTournamentType.Star)),
        SeenKey, "League_DefaultScoreUpdated", GreetedKey, BadgeKey,
    ];

    /// <summary>The league in which the player's place is; without a place it is the player's own.</summary>
    public LeagueType League { get; private set; } = LeagueType.Bronze;

    /// <summary>Percent of a slot that rise and fall.</summary>
    private int promotionPercent = UsualUpgrade, demotionPercent = UsualDegrade;

    public static LeagueTournamentType CurrentTournament { get; private set; } = LeagueTournamentType.None;

    /// <summary>The tournament that runs, or is entered; none between two.</summary>
    public static ISlotTournament? Running => Of(CurrentTournament);

    /// <summary>By its name, as the cloud writes it; 0 for anything else.</summary>
    internal static LeagueType ParseLeague(string name) => (LeagueType)(Array.IndexOf(Enum.GetNames<LeagueType>(), name) + 1);

    /// <summary>The player's league comes from the cloud.</summary>
    internal void Take(LeagueType league)
    {
        StoredLeague = league;
        if (Running is not { TournamentId: not 0 }) League = league;
    }

    /// <summary>The cloud says in which league the player's place is. It decides who competes with them, until the tournament is over.</summary>
    internal void CompeteIn(LeagueType league)
    {
        if (league == League) return;
        League = league;
        if (MapScreen.Instance != null) MapLeagueShield.RefreshOnMap();
    }

    /// <summary>The player belongs to this league, whatever tournament runs.</summary>
    internal void MoveTo(LeagueType league) => League = StoredLeague = league;

    public static ISlotTournament? Of(LeagueTournamentType kind) => kind switch
    {
        LeagueTournamentType.Blast => BlastTournamentController.Instance,
        LeagueTournamentType.Star => StarTournamentController.Instance,
        _ => null,
    };

    /// <summary>The player has a name that others can tell apart from a number.</summary>
    public static bool HasOwnName => UserProfile.Instance.GetUserName(false) is { Length: > 0 } name && name != UserProfile.GuestName && name != UserProfile.Instance.GetOwnShortId();

    public void SetCurrentTournament(LeagueTournamentType kind) => CurrentTournament = kind;

    protected override void OnCreate()
    {
        base.OnCreate();
        Settings.SetInt("League_Firstlaunch", 1);
        ReadStored();
    }

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored()
    {
        League = StoredLeague;
        MinimumEntryScore = Settings.GetInt(TargetKey, MinimumEntryScore);
        (promotionPercent, demotionPercent) = (Settings.GetInt(UpgradeKey, UsualUpgrade), Settings.GetInt(DegradeKey, UsualDegrade));
    }

    // ---- What is stored ----

    /// <summary>The player's own. While a place lasts, <see cref="League"/> is the one in which it is played.</summary>
    internal static LeagueType StoredLeague
    {
        get => (LeagueType)Math.Clamp(Settings.GetInt(LeagueKey, (int)LeagueType.Bronze), (int)LeagueType.Bronze, (int)LeagueType.Ruby);
        private set => Settings.SetInt(LeagueKey, (int)value);
    }

    /// <summary>The player has taken the prize of the last tournament, or seen its end.</summary>
    internal static bool IsPrizeTaken
    {
        get => Settings.GetInt(PrizeTakenKey) != 0;
        private set => Settings.SetInt(PrizeTakenKey, value ? 1 : 0);
    }

    /// <summary>The cloud has another tournament for the player, with a prize of its own.</summary>
    internal static void NoteNewTournament() => IsPrizeTaken = false;

    /// <summary>The setting that names the tournament of a kind that the player is getting into.</summary>
    internal static string EntryKey(string kind) => $"League_{kind}TournamentID";

    /// <summary>The setting that holds the prize of the player's place.</summary>
    internal static string PrizeKey(LeagueTournamentType kind) => $"League_{kind}_Rewards";

    // ---- The rules of a tournament ----

    /// <summary>The player has a place in it.</summary>
    public void TakeBlastRules(LeagueTournamentRow row) => TakeRules(row, LeagueTournamentType.Blast);

    public void TakeStarRules(LeagueTournamentRow row) => TakeRules(row, LeagueTournamentType.Star);

    private void TakeRules(LeagueTournamentRow row, LeagueTournamentType kind)
    {
        TakeRules(row);
        Settings.SetInt(TypeKey, (int)kind);
    }

    private void TakeRules(LeagueTournamentRow row)
    {
        MinimumEntryScore = row.MinimumScore;
        Settings.SetInt(TargetKey, MinimumEntryScore);
        SetLeagueChangePercents(row.UpgradeValue, row.DegradeValue);
    }

    /// <summary>Takes the percents of the player's league from texts such as "Bronze_20;Silver_15".</summary>
    public void SetLeagueChangePercents(string promotionText, string demotionText)
    {
        (promotionPercent, demotionPercent) = (PercentOf(promotionText, UsualUpgrade), PercentOf(demotionText, UsualDegrade));
        Settings.SetInt(UpgradeKey, promotionPercent);
        Settings.SetInt(DegradeKey, demotionPercent);
    }

    private int PercentOf(string text, int usual) =>
        text.Split(';').LastOrDefault(entry => entry.Contains(League.ToString(), StringComparison.Ordinal))?.Split('_') is [_, var number, ..] ? number.ToIntOrDefault(usual) : usual;

    private (int Up, int Down) SmallSlot => SmallSlots[(int)League - 1];

    /// <summary>The last place that rises.</summary>
    public int GetLastPromotedRank(int players) =>
        players < MinimumUsersForDegrade ? SmallSlot.Up : Math.Max(players * promotionPercent / Percent, 1);

    /// <summary>The first place that falls.</summary>
    public int GetFirstDemotedRank(int players) =>
        players < MinimumUsersForDegrade ? SmallSlot.Down : Math.Max(players * (Percent - demotionPercent) / Percent, 2);

    /// <summary>1 for a place that rises, -1 for one that falls.</summary>
    public int ChangeFor(int rank, int players) => rank <= GetLastPromotedRank(players) ? 1 : rank >= GetFirstDemotedRank(players) ? -1 : 0;

    /// <summary>Seconds between two looks at the list.</summary>
    public int GetRequestInterval() => Settings.GetInt(nameof(CloudGateway.ConstantRow.LeaderboardRequestTime), DefaultRequestMinutes) * SecondsAMinute;

    // ---- The result ----

    /// <summary>
    /// The league that the stored result leads to. It is reckoned from the league in which the tournament was played, so that it
    /// comes out the same however often it is asked for.
    /// </summary>
    public LeagueType LeagueAfterResult
    {
        get
        {
            if (!Settings.Has(ChangeKey)) return League;
            var before = (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)League);
            var after = before + Settings.GetInt(ChangeKey);
            return Enum.IsDefined(after) ? after : before;
        }
    }

    /// <summary>How the stored result moves the player: up, down or not at all.</summary>
    public int ResultChange => Settings.Has(ChangeKey) ? LeagueAfterResult - (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)League) : 0;

    /// <summary>A place in another league than the player's own changes nothing: they have risen or fallen since, on another device.</summary>
    internal void KeepResult(LeagueTournamentType kind, int rank, int score, int players)
    {
        Settings.SetInt(RankKey, rank);
        Settings.SetInt(NewsKey, 1);
        Settings.SetInt(ChangeKey, League == StoredLeague ? ChangeFor(rank, players) : 0);
        Settings.SetInt(LeagueBeforeKey, (int)StoredLeague);
        Settings.SetInt("League_CurrentScore", score);
        Settings.SetInt(TypeKey, (int)kind);
    }

    /// <summary>The player has taken the prize or seen the end. The news about the league follows.</summary>
    internal void SettleResult(int tournamentId)
    {
        Settings.SetInt(SettledKey, tournamentId);
        Settings.SetInt(ClaimedKey, 1);
        IsPrizeTaken = true;
        StoreLeague(LeagueAfterResult);
    }

    /// <summary>It does not begin again when the clock is set back.</summary>
    internal static bool IsSettled(string tournamentId) => tournamentId == Settings.GetInt(SettledKey).ToString(CultureInfo.InvariantCulture);

    private static void StoreLeague(LeagueType league)
    {
        StoredLeague = league;
        CloudGateway.Instance.SendLeague(league);
    }

    /// <summary>The player hears of the result: it counts from now on, and is forgotten.</summary>
    public void ApplyResult()
    {
        var league = LeagueAfterResult;
        ForgetResult();
        Settings.Delete(TypeKey);
        League = league;
        StoreLeague(league);
    }

    /// <summary>It has been applied, here or on another device, which may have changed the league again since.</summary>
    internal void ForgetResult()
    {
        Settings.Delete(ChangeKey, LeagueBeforeKey, RankKey, NewsKey);
        League = StoredLeague;
    }

    // ---- Between two tournaments ----

    /// <summary>No tournament runs that the player could join.</summary>
    public void ResetCurrentTournament()
    {
        ShouldShowEntryCloseScreen = IsEntryOpen = false;
        ListNews.Forget();
        SetCurrentTournament(LeagueTournamentType.None);
        // A waiting result changes the league when its news is told.
        if (!Settings.Has(ChangeKey)) League = StoredLeague;
        LeagueEntryClock.Instance.MoveEnd(TimeSpan.Zero);
        Settings.Delete(TournamentKeys);
        // Of both kinds: by now none runs.
        MapController.ForgetEntries(static one => one.Name == BlastTournamentController.Instance.Windows.List || one.Name == StarTournamentController.Instance.Windows.List);
        if (MapScreen.Instance != null) MapScreen.Instance.HideLeagues();
    }
}
