using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Getting into a tournament: points of won levels, until there are enough of them.</summary>
public sealed partial class LeagueManager
{
    private const string EntryScoreKey = "League_EntryScore", BankedAtEntryKey = "LeagueEntryScoreLevel5";

    /// <summary>1: the window is to come, 2: it has been seen.</summary>
    public const string IntroKey = "League_FirstlaunchIntro", WelcomeKey = "League_FirstlaunchEntry";

    /// <summary>Seconds. With less time left nobody gets in.</summary>
    public static int MinimumEntryTime => (int)CloudGateway.ShortestEvent.TotalSeconds;

    private static readonly string[] BankedKeys =
    [
        .. EventCredits.KeysOfBank(BankKey(LeagueTournamentType.Star)), .. EventCredits.KeysOfBank(BankKey(LeagueTournamentType.Blast)), BankedAtEntryKey,
    ];

    /// <summary>Points of won levels count for getting in.</summary>
    public bool IsEntryOpen { get; private set; }

    /// <summary>The player's place is asked for or there, or it is too late to get one: points no longer count for it.</summary>
    internal void EndEntry() => IsEntryOpen = false;

    /// <summary>The cloud had no place for the player. Unless another tournament has come meanwhile, points go on counting.</summary>
    /// <param name="kind">The tournament that was asked.</param>
    internal void ResumeEntry(LeagueTournamentType kind) => IsEntryOpen = CurrentTournament == kind;

    /// <summary>They go on counting while the place that they have earned is on its way.</summary>
    internal bool IsGettingIn => IsEntryOpen || (Running is { TournamentId: 0 } && HasEarnedPlace(MinimumEntryScore));

    /// <summary>Points that get a player in.</summary>
    public int MinimumEntryScore { get; private set; } = 20;

    /// <summary>Points that the player has won for that. They are forgotten with the tournament.</summary>
    public int EntryScore
    {
        get => Settings.GetInt(EntryScoreKey);
        private set => Settings.SetInt(EntryScoreKey, value);
    }

    /// <summary>The time to get in begins, has been used, is over.</summary>
    public event Action<bool>? OnEntryStarted, OnEntryWon, OnEntryOver;

    public void AnnounceEntryWon() => Listeners.Call(OnEntryWon, true);

    // ---- Counting ----

    public void StartBlastEntry(LeagueTournamentRow row) => StartEntry(row, LeagueTournamentType.Blast);

    public void StartStarEntry(LeagueTournamentRow row) => StartEntry(row, LeagueTournamentType.Star);

    private void StartEntry(LeagueTournamentRow row, LeagueTournamentType kind)
    {
        TakeRules(row);
        if (IsEntryOpen) return;
        Settings.SetInt(TypeKey, (int)kind);
        SetCurrentTournament(kind);
        // The news that the last one takes nobody any more would end this one.
        ShouldShowEntryCloseScreen = false;
        MapController.ForgetEntries(static one => one.Name.StartsWith("League_Over_", StringComparison.Ordinal));
        var timer = LeagueEntryClock.Instance;
        timer.MoveEnd(DateText.Read(row.EndDate) - Clock.Utc);
        if (EntryScore >= MinimumEntryScore)
        {
            // There was no connection when the last point was won, or the place could not be had.
            if (!Settings.Has(EntryRewardKey)) Settings.SetInt(EntryRewardKey, 1);
            Of(kind)!.JoinOrResume();
            return;
        }

        IsEntryOpen = true;
        timer.StartTimer();
        Listeners.Call(OnEntryStarted, true);
    }

    /// <summary>A level has been won.</summary>
    public void AddEntryScore(int score)
    {
        if (!IsGettingIn || TellIfTooLate()) return;
        var wasIn = EntryScore >= MinimumEntryScore;
        EntryScore += score;
        if (EntryScore < MinimumEntryScore) return;
        // What the five levels have brought so far goes in with these points; only the rest is handed over later.
        Settings.SetInt(BankedAtEntryKey, Settings.GetInt(BankKey(CurrentTournament)));
        if (!wasIn)
        {
            Settings.SetInt(EntryRewardKey, 1);
            AnnounceEntryWon();
        }

        if (Internet.IsReachable) Running?.JoinOrResume();
    }

    /// <summary>The player has won enough to get in. Whether that has led to a place, only the cloud may know.</summary>
    internal bool HasEarnedPlace(int target) => EntryScore >= target;

    /// <summary>Nobody gets in any more. Whoever was asked to hears of it; for the others there is no tournament.</summary>
    /// <param name="kind">The tournament that the player was getting into.</param>
    internal void CloseEntry(LeagueTournamentType kind)
    {
        if (!Settings.Has(SeenKey)) ResetCurrentTournament();
        else
        {
            SetCurrentTournament(kind);
            TellEntryIsOver();
        }
    }

    private static bool IsTooLate => LeagueEntryClock.Instance.RemainingTime <= MinimumEntryTime;

    /// <returns>Whether the time to get in has run out while the game was open.</returns>
    internal bool TellIfTooLate()
    {
        if (!IsEntryOpen || !IsTooLate) return false;
        TellEntryIsOver();
        return true;
    }

    private void TellEntryIsOver()
    {
        ShouldShowEntryCloseScreen = true;
        Listeners.Call(OnEntryOver, true);
    }

    /// <summary>
    /// The player has won enough to get in, but has no place yet; or the tournament has ended, or its time is that of a clock that stood
    /// wrong: another one may have begun.
    /// </summary>
    internal bool IsEntryDecided => IsEntryOpen && LeagueEntryClock.Instance.RemainingTime is var left
        && (left <= 0 || left > CloudGateway.LongestEvent.TotalSeconds || HasEarnedPlace(MinimumEntryScore));

    // ---- Points of the five levels, which count once all are won or their time is over ----

    internal static string BankKey(LeagueTournamentType kind) => $"{kind}TournamentScore";

    internal static int BankedScore => Settings.GetInt(BankKey(CurrentTournament));

    /// <summary>Hands them over to the tournament.</summary>
    public void HandOverBankedScore()
    {
        if (LevelTournamentManager.Instance.CurrentTournament.TournamentType == TournamentType.Level_5)
            foreach (var kind in (LeagueTournamentType[])[LeagueTournamentType.Blast, LeagueTournamentType.Star])
                if (Settings.GetInt(BankKey(kind)) - Settings.GetInt(BankedAtEntryKey) is > 0 and var points) Of(kind)!.AddScore(points);
        DeleteBankedScores();
    }

    /// <summary>Takes back what lost levels have brought beyond the points for a place. Points up to that number stay.</summary>
    internal void TakeBackBankedScore()
    {
        if (IsGettingIn && HasEarnedPlace(MinimumEntryScore)) EntryScore = Math.Max(EntryScore - BankedScore, MinimumEntryScore);
    }

    internal static void DeleteBankedScores() => Settings.Delete(BankedKeys);
}

/// <summary>The time in which a player may get into the announced tournament.</summary>
public sealed class LeagueEntryClock : DeadlineClock<LeagueEntryClock>
{
    public static event Action<string>? Ticked;

    /// <summary>The way in closes earlier than the tournament.</summary>
    internal double SecondsToGetIn => ToGetIn(RemainingTime);

    protected override DateTime Now => Clock.Utc;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table == CloudGateway.LeagueTable && LeagueManager.Instance.IsEntryOpen) MoveEnd(end - Clock.Utc);
    }

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Write(TimeSpan.FromSeconds(ToGetIn(left.TotalSeconds))));
        if (left.TotalSeconds > LeagueManager.MinimumEntryTime) return;
        // Nobody is asked in any more.
        MapController.ForgetEntries(static one => one.Name == "League_Intro" || one.Name.StartsWith("League_Entry_", StringComparison.Ordinal));
        if (LeagueManager.Instance.IsEntryOpen && MapScreen.Instance != null) MapScreen.Instance.HideLeagues();
    }

    private static double ToGetIn(double left) => Math.Max(left - LeagueManager.MinimumEntryTime, 0);
}

/// <summary>Counts it down.</summary>
public sealed class LeagueEntryTimer : EventTimer
{
    protected override double SecondsLeft => LeagueEntryClock.Instance.SecondsToGetIn;

    protected override void Listen(bool listens)
    {
        if (listens) LeagueEntryClock.Ticked += Show;
        else LeagueEntryClock.Ticked -= Show;
    }
}
