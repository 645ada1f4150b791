using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Getting into a tournament: points of won levels, until there are enough of them.</summary>
public sealed partial class LeagueManager
{
    private const string EntryScoreKey = "League_EntryScore", BankedAtEntryKey = "LeagueEntryScoreLevel5";

    /// <summary>1: the window is to come, 2: it has been seen.</summary>
    public const string IntroKey = "League_FirstlaunchIntro", WelcomeKey = "League_FirstlaunchEntry";

    /// <summary>Seconds. With less time left nobody gets in.</summary>
    public static int MinimumTimeFotTournamentEntry => (int)DataBaseManager.ShortestEvent.TotalSeconds;

    private static readonly string[] BankedKeys =
    [
        .. EventCredits.KeysOfBank(BankKey(LeaderBoardTournaments.Star)), .. EventCredits.KeysOfBank(BankKey(LeaderBoardTournaments.Blast)), BankedAtEntryKey,
    ];

    /// <summary>Points of won levels count for getting in.</summary>
    public bool DoEntryCountStarted;

    /// <summary>They go on counting while the place that they have earned is on its way.</summary>
    internal bool IsGettingIn => DoEntryCountStarted || (Running is { TournamentId: 0 } && HasEarnedPlace(MinScoreForEntry));

    /// <summary>Points that get a player in.</summary>
    public int MinScoreForEntry = 20;

    /// <summary>Points that the player has won for that. They are forgotten with the tournament.</summary>
    public int CurrentScoreForTournamentEntry
    {
        get => Settings.GetInt(EntryScoreKey);
        set => Settings.SetInt(EntryScoreKey, value);
    }

    /// <summary>The time to get in begins, has been used, is over.</summary>
    public event Action<bool>? OnTournamentEntryStart, OnTournamentEntryRewardScreen, OnTournamentEntryCloseScreen;

    public void CallEntryRewardEvent() => Listeners.Call(OnTournamentEntryRewardScreen, true);

    // ---- Counting ----

    public void StartBlastTournamentEntryCount(LeaderBoardTournamentDetails row) => StartEntry(row, LeaderBoardTournaments.Blast);

    public void StartStarTournamentEntryCount(LeaderBoardTournamentDetails row) => StartEntry(row, LeaderBoardTournaments.Star);

    private void StartEntry(LeaderBoardTournamentDetails row, LeaderBoardTournaments kind)
    {
        TakeRules(row);
        if (DoEntryCountStarted) return;
        Settings.SetInt(TypeKey, (int)kind);
        SetCurrentTournament(kind);
        // The news that the last one takes nobody any more would end this one.
        doShowEntryCloseScreen = false;
        EpisodeScreenManager.ForgetEntries(static one => one.name.StartsWith("League_Over_", StringComparison.Ordinal));
        var timer = LeagueTimerController.Instance;
        timer.LeagueRemainingTime = (DateText.Read(row.EndDate) - Clock.Utc).TotalSeconds;
        if (CurrentScoreForTournamentEntry >= MinScoreForEntry)
        {
            // There was no connection when the last point was won, or the place could not be had.
            if (!Settings.Has(EntryRewardKey)) Settings.SetInt(EntryRewardKey, 1);
            Of(kind)!.InitTournament();
            return;
        }

        DoEntryCountStarted = true;
        timer.StartTimer();
        Listeners.Call(OnTournamentEntryStart, true);
    }

    /// <summary>A level has been won.</summary>
    public void UpdateTournamentEntryScore(int Score)
    {
        if (!IsGettingIn || TellIfTooLate()) return;
        var wasIn = CurrentScoreForTournamentEntry >= MinScoreForEntry;
        CurrentScoreForTournamentEntry += Score;
        if (CurrentScoreForTournamentEntry < MinScoreForEntry) return;
        // What the five levels have brought so far goes in with these points; only the rest is handed over later.
        Settings.SetInt(BankedAtEntryKey, Settings.GetInt(BankKey(CurrentTournament)));
        if (!wasIn)
        {
            Settings.SetInt(EntryRewardKey, 1);
            CallEntryRewardEvent();
        }

        if (Internet.IsReachable) Running?.InitTournament();
    }

    /// <summary>The player has won enough to get in. Whether that has led to a place, only the cloud may know.</summary>
    internal bool HasEarnedPlace(int target) => CurrentScoreForTournamentEntry >= target;

    /// <summary>Nobody gets in any more. Whoever was asked to hears of it; for the others there is no tournament.</summary>
    /// <param name="kind">The tournament that the player was getting into.</param>
    internal void CloseEntry(LeaderBoardTournaments kind)
    {
        if (!Settings.Has(SeenKey)) ResetCurrentTournamentDetails();
        else
        {
            SetCurrentTournament(kind);
            TellEntryIsOver();
        }
    }

    private static bool IsTooLate => LeagueTimerController.Instance.LeagueRemainingTime <= MinimumTimeFotTournamentEntry;

    /// <returns>Whether the time to get in has run out while the game was open.</returns>
    internal bool TellIfTooLate()
    {
        if (!DoEntryCountStarted || !IsTooLate) return false;
        TellEntryIsOver();
        return true;
    }

    private void TellEntryIsOver()
    {
        doShowEntryCloseScreen = true;
        Listeners.Call(OnTournamentEntryCloseScreen, true);
    }

    /// <summary>
    /// The player has won enough to get in, but has no place yet; or the tournament has ended, or its time is that of a clock that stood
    /// wrong: another one may have begun.
    /// </summary>
    internal bool IsEntryDecided => DoEntryCountStarted && LeagueTimerController.Instance.LeagueRemainingTime is var left
        && (left <= 0 || left > DataBaseManager.LongestEvent.TotalSeconds || HasEarnedPlace(MinScoreForEntry));

    // ---- Points of the five levels, which count once all are won or their time is over ----

    internal static string BankKey(LeaderBoardTournaments kind) => $"{kind}TournamentScore";

    internal static int BankedScore => Settings.GetInt(BankKey(CurrentTournament));

    /// <summary>Hands them over to the tournament.</summary>
    public void IncrementLeagueScoreLevel5()
    {
        if (LevelTournamentManager.Instance.CurrentTournamentDetails.tournamentType == TournamentTypes.Level_5)
            foreach (var kind in (LeaderBoardTournaments[])[LeaderBoardTournaments.Blast, LeaderBoardTournaments.Star])
                if (Settings.GetInt(BankKey(kind)) - Settings.GetInt(BankedAtEntryKey) is > 0 and var points) Of(kind)!.IncreamentTournamentScore(points);
        DeleteBankedScores();
    }

    /// <summary>Takes back what lost levels have brought beyond the points for a place. Points up to that number stay.</summary>
    internal void TakeBackBankedScore()
    {
        if (IsGettingIn && HasEarnedPlace(MinScoreForEntry)) CurrentScoreForTournamentEntry = Math.Max(CurrentScoreForTournamentEntry - BankedScore, MinScoreForEntry);
    }

    internal static void DeleteBankedScores() => Settings.Delete(BankedKeys);
}

/// <summary>The time in which a player may get into the announced tournament.</summary>
public sealed class LeagueTimerController : DeadlineTimer<LeagueTimerController>
{
    public static event Action<string>? OnLeagueTimerUpdateEvent;

    /// <summary>In seconds.</summary>
    public double LeagueRemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    /// <summary>The way in closes earlier than the tournament.</summary>
    internal double SecondsToGetIn => ToGetIn(LeagueRemainingTime);

    protected override DateTime Now => Clock.Utc;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventSection.EndChanged += OnEndChanged;
    }

    protected override void OnDestroy() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table == DataBaseManager.LeagueTable && LeagueManager.Instance.DoEntryCountStarted) LeagueRemainingTime = (end - Clock.Utc).TotalSeconds;
    }

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(OnLeagueTimerUpdateEvent, Countdown.Write(TimeSpan.FromSeconds(ToGetIn(left.TotalSeconds))));
        if (left.TotalSeconds > LeagueManager.MinimumTimeFotTournamentEntry) return;
        // Nobody is asked in any more.
        EpisodeScreenManager.ForgetEntries(static one => one.name == "League_Intro" || one.name.StartsWith("League_Entry_", StringComparison.Ordinal));
        if (LeagueManager.Instance.DoEntryCountStarted && EpisodeScreen.instance != null) EpisodeScreen.instance.HideLeagues();
    }

    private static double ToGetIn(double left) => Math.Max(left - LeagueManager.MinimumTimeFotTournamentEntry, 0);
}

/// <summary>Counts it down.</summary>
public sealed class LeagueEntryTimer : TimeText
{
    protected override double SecondsLeft => LeagueTimerController.Instance.SecondsToGetIn;

    protected override void Listen(bool listens)
    {
        if (listens) LeagueTimerController.OnLeagueTimerUpdateEvent += Show;
        else LeagueTimerController.OnLeagueTimerUpdateEvent -= Show;
    }
}
