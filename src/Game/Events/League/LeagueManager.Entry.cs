using System.Globalization;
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

    /// <summary>
    /// A tournament is announced, and points of won levels count for getting in. Closed as soon as the player's place
    /// is asked for.
    /// </summary>
    public bool IsEntryOpen { get; private set; }

    /// <summary>Points that the player has won for getting in. They are forgotten with the tournament.</summary>
    public int EntryScore
    {
        get => Settings.GetInt(EntryScoreKey);
        private set => Settings.SetInt(EntryScoreKey, value);
    }

    /// <summary>
    /// The player has won enough to get in. Whether that has led to a place, only the cloud may know.
    /// </summary>
    internal bool HasEarnedPlace => EntryScore >= MinimumEntryScore;

    /// <summary>
    /// What the player wins counts for getting in. That goes on while the place that they have earned is on its way.
    /// </summary>
    internal bool CountsForEntry => IsEntryOpen || (Running is { TournamentId: 0 } && HasEarnedPlace);

    /// <summary>The time to get in has run out while the game was open, and the player has not been told.</summary>
    internal bool IsTooLateToEnter => IsEntryOpen && HasEntryClosed;

    private static bool HasEntryClosed => LeagueEntryClock.Instance.RemainingTime <= MinimumEntryTime;

    /// <summary>
    /// Won levels can't bring the player any nearer to this tournament, and the cloud has to be asked what comes now.
    /// </summary>
    internal bool DoesEntryAwaitCloud
    {
        get
        {
            if (!IsEntryOpen)
                return false;
            var secondsLeft = LeagueEntryClock.Instance.RemainingTime;
            var hasTournamentEnded = secondsLeft <= 0;
            var wasClockWrong = secondsLeft > EventEnd.Longest.TotalSeconds;
            return HasEarnedPlace || hasTournamentEnded || wasClockWrong;
        }
    }

    // ---- Which tournament ----

    private static string EntryIdKey(LeagueTournamentType kind) => $"League_{kind}TournamentID";

    /// <summary>The tournament of a kind that the player is getting into, or has got into; 0 for none.</summary>
    internal static int EntryIdOf(LeagueTournamentType kind) => Settings.GetText(EntryIdKey(kind)).ToIntOrDefault(0);

    private static void StoreEntryId(LeagueTournamentRow tournament) =>
        Settings.SetText(EntryIdKey(tournament.Kind), tournament.Id.ToString(CultureInfo.InvariantCulture));

    // ---- What the map hears ----

    /// <summary>The player can get into a tournament now.</summary>
    public event Action? OnEntryStarted;

    /// <summary>The player has won enough points to get in.</summary>
    public event Action? OnEntryWon;

    /// <summary>It is too late to get in.</summary>
    public event Action? OnEntryOver;

    public void AnnounceEntryWon() => Listeners.Call(OnEntryWon);

    // ---- It begins ----

    /// <summary>The player can get into this tournament from now on, or has won enough for it already.</summary>
    public void StartEntry(LeagueTournamentRow tournament)
    {
        StoreEntryId(tournament);
        TakeRules(tournament);
        if (IsEntryOpen)
            return;
        StoreKind(tournament.Kind);
        SetCurrentTournament(tournament.Kind);
        ForgetLastEntryIsOver();
        LeagueEntryClock.Instance.MoveEnd(DateText.Read(tournament.EndDate) - Clock.Utc);
        if (HasEarnedPlace)
        {
            // There was no connection when the last point was won, or the place could not be had.
            if (!Settings.Has(EntryRewardKey))
                OweEntryGift();
            Of(tournament.Kind)!.JoinOrResume();
            return;
        }

        IsEntryOpen = true;
        LeagueEntryClock.Instance.StartTimer();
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
        if (IsTooLateToEnter)
        {
            TellEntryIsOver();
            return;
        }

        if (!CountsForEntry)
            return;
        var hadEarnedPlace = HasEarnedPlace;
        EntryScore += score;
        if (!HasEarnedPlace)
            return;
        NoteBankedAtEntry();
        if (!hadEarnedPlace)
        {
            OweEntryGift();
            AnnounceEntryWon();
        }

        if (Internet.IsReachable)
            Running?.JoinOrResume();
    }

    /// <summary>
    /// The player's place is asked for or there, or it is too late to get one: points no longer count for it.
    /// </summary>
    internal void CloseEntry() => IsEntryOpen = false;

    /// <summary>
    /// The cloud had no place for the player. Unless another tournament has come meanwhile, points go on counting.
    /// </summary>
    /// <param name="kind">The tournament that was asked.</param>
    internal void ReopenEntry(LeagueTournamentType kind) => IsEntryOpen = CurrentTournament == kind;

    // ---- It is too late ----

    /// <summary>
    /// The cloud says that nobody gets in any more. Whoever knew of the tournament is told; for the others there was
    /// none.
    /// </summary>
    /// <param name="kind">The tournament that the player was getting into.</param>
    internal void RefuseEntry(LeagueTournamentType kind)
    {
        if (!Settings.Has(SeenKey))
        {
            ResetCurrentTournament();
            return;
        }

        SetCurrentTournament(kind);
        TellEntryIsOver();
    }

    internal void TellEntryIsOver()
    {
        ShouldShowEntryCloseScreen = true;
        Listeners.Call(OnEntryOver);
    }
}
