using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Getting into a tournament. It is announced, and from then on won levels bring points for it; with enough of them the
/// cloud is asked for a place. Shortly before the tournament ends it is too late.
/// </summary>
public sealed partial class LeagueManager
{
    private const string EntryScoreKey = "League_EntryScore";

    /// <summary>Seconds. With less time left nobody gets in.</summary>
    public static int MinimumEntryTime => (int)CloudGateway.ShortestEvent.TotalSeconds;

    /// <summary>Points of won levels count for getting in.</summary>
    public bool IsEntryOpen { get; private set; }

    /// <summary>Points that the player has won for getting in. They are forgotten with the tournament.</summary>
    public int EntryScore
    {
        get => Settings.GetInt(EntryScoreKey);
        private set => Settings.SetInt(EntryScoreKey, value);
    }

    /// <summary>
    /// What the player wins counts for getting in. That goes on while the place that they have earned is on its way.
    /// </summary>
    internal bool IsGettingIn => IsEntryOpen || (Running is { TournamentId: 0 } && HasEarnedPlace(MinimumEntryScore));

    /// <summary>
    /// The player has won enough to get in. Whether that has led to a place, only the cloud may know.
    /// </summary>
    internal bool HasEarnedPlace(int target) => EntryScore >= target;

    private static bool IsTooLate => LeagueEntryClock.Instance.RemainingTime <= MinimumEntryTime;

    /// <summary>
    /// Won levels can't bring the player any nearer to this tournament, and the cloud has to be asked what comes now.
    /// They have won enough and wait for their place, the tournament has ended, or its time was reckoned by a clock
    /// that stood wrong.
    /// </summary>
    internal bool IsEntryDecided
    {
        get
        {
            if (!IsEntryOpen)
                return false;
            var left = LeagueEntryClock.Instance.RemainingTime;
            return left <= 0 || left > EventEnd.Longest.TotalSeconds || HasEarnedPlace(MinimumEntryScore);
        }
    }

    /// <summary>The map hears that the player can get into a tournament now.</summary>
    public event Action? OnEntryStarted;

    /// <summary>The map hears that the player has won enough points to get in.</summary>
    public event Action? OnEntryWon;

    /// <summary>The map hears that it is too late to get in.</summary>
    public event Action? OnEntryOver;

    public void AnnounceEntryWon() => Listeners.Call(OnEntryWon);

    // ---- It begins ----

    public void StartBlastEntry(LeagueTournamentRow row) => StartEntry(row, LeagueTournamentType.Blast);

    public void StartStarEntry(LeagueTournamentRow row) => StartEntry(row, LeagueTournamentType.Star);

    private void StartEntry(LeagueTournamentRow row, LeagueTournamentType kind)
    {
        TakeRules(row);
        if (IsEntryOpen)
            return;
        Settings.SetInt(TypeKey, (int)kind);
        SetCurrentTournament(kind);
        ForgetLastEntryIsOver();
        var timer = LeagueEntryClock.Instance;
        timer.MoveEnd(DateText.Read(row.EndDate) - Clock.Utc);
        if (EntryScore >= MinimumEntryScore)
        {
            // There was no connection when the last point was won, or the place could not be had.
            if (!Settings.Has(EntryRewardKey))
                Settings.SetInt(EntryRewardKey, 1);
            Of(kind)!.JoinOrResume();
            return;
        }

        IsEntryOpen = true;
        timer.StartTimer();
        Listeners.Call(OnEntryStarted);
    }

    /// <summary>The window which says that the last tournament takes nobody any more would end this one.</summary>
    private void ForgetLastEntryIsOver()
    {
        ShouldShowEntryCloseScreen = false;
        MapController.ForgetEntries(static one => one.Name.StartsWith("League_Over_", StringComparison.Ordinal));
    }

    // ---- A level is won ----

    public void AddEntryScore(int score)
    {
        if (!IsGettingIn || TellIfTooLate())
            return;
        var hadEnough = HasEarnedPlace(MinimumEntryScore);
        EntryScore += score;
        if (!HasEarnedPlace(MinimumEntryScore))
            return;
        NoteBankedAtEntry();
        if (!hadEnough)
        {
            Settings.SetInt(EntryRewardKey, 1);
            AnnounceEntryWon();
        }

        if (Internet.IsReachable)
            Running?.JoinOrResume();
    }

    /// <summary>
    /// The player's place is asked for or there, or it is too late to get one: points no longer count for it.
    /// </summary>
    internal void EndEntry() => IsEntryOpen = false;

    /// <summary>
    /// The cloud had no place for the player. Unless another tournament has come meanwhile, points go on counting.
    /// </summary>
    /// <param name="kind">The tournament that was asked.</param>
    internal void ResumeEntry(LeagueTournamentType kind) => IsEntryOpen = CurrentTournament == kind;

    // ---- It is too late ----

    /// <summary>
    /// The cloud says that nobody gets in any more. Whoever knew of the tournament is told; for the others there was
    /// none.
    /// </summary>
    /// <param name="kind">The tournament that the player was getting into.</param>
    internal void CloseEntry(LeagueTournamentType kind)
    {
        if (!Settings.Has(SeenKey))
        {
            ResetCurrentTournament();
            return;
        }

        SetCurrentTournament(kind);
        TellEntryIsOver();
    }

    /// <summary>Tells the player if the time to get in has run out while the game was open.</summary>
    /// <returns>Whether it has.</returns>
    internal bool TellIfTooLate()
    {
        if (!IsEntryOpen || !IsTooLate)
            return false;
        TellEntryIsOver();
        return true;
    }

    private void TellEntryIsOver()
    {
        ShouldShowEntryCloseScreen = true;
        Listeners.Call(OnEntryOver);
    }
}
