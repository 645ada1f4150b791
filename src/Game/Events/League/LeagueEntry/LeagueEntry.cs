using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the player gets into a tournament of the leagues. When it is announced the entry opens, and won levels bring
/// points. With enough of them the entry closes, and the cloud is asked for a place; if it has none, the entry opens
/// again. In the last hours of the tournament (EventTime.MinTimeLeft) it is too late.
/// </summary>
public sealed class LeagueEntry
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    /// <summary>
    /// The player can get into the tournament. In its last hours this stays true until events are looked for again,
    /// or the player is told that it is too late.
    /// </summary>
    public bool IsOpen { get; private set; }

    public LeagueEntryPoints Points { get; } = new();

    internal bool IsTooLate => IsOpen && LeagueEntryClock.Instance.IsTimeOver;

    // ---- It opens and closes ----

    /// <summary>The player can get into this tournament from now on, or has won enough for it already.</summary>
    public void Open(LeagueTournamentRow tournament)
    {
        // Also if it is open already: the makers may have changed the rules.
        StoredLeagueEntry.StoreTournament(tournament);
        Leagues.Rules.Apply(tournament);
        if (!IsOpen)
            StartWith(tournament);
    }

    private void StartWith(LeagueTournamentRow tournament)
    {
        LeagueTournaments.StoreKind(tournament.Kind);
        LeagueTournaments.SetCurrent(tournament.Kind);
        Leagues.EntryNews.CancelMissed();
        LeagueEntryClock.Instance.MoveEnd(DateText.Read(tournament.EndDate) - Clock.UtcNow);
        if (Points.AreEnough)
            RequestPlaceAgain(tournament.Kind);
        else
            StartCollectingPoints();
    }

    private void StartCollectingPoints()
    {
        IsOpen = true;
        LeagueEntryClock.Instance.StartCountdown();
        Leagues.EntryNews.AnnounceOpened();
        if (LeagueTournaments.CurrentKind == LeagueTournamentType.Star)
            StarTournamentController.SetHelpDue(true);
    }

    /// <summary>
    /// The player has had enough points before, but no place: there was no connection then, or the cloud refused it.
    /// </summary>
    private static void RequestPlaceAgain(LeagueTournamentType kind)
    {
        if (!LeagueEntryGift.WasEverOwed)
            LeagueEntryGift.MarkOwed();
        LeagueTournaments.Require(kind).JoinOrResume();
    }

    /// <summary>The player's place is asked for or there, or it is too late to get one.</summary>
    internal void Close() => IsOpen = false;

    /// <summary>
    /// The cloud had no place for the player, or could not be asked. They can go on winning points for it. If another
    /// tournament has come meanwhile, its entry stays as it is.
    /// </summary>
    /// <param name="kind">The tournament that was asked for a place.</param>
    internal void Reopen(LeagueTournamentType kind)
    {
        if (LeagueTournaments.CurrentKind == kind)
            IsOpen = true;
    }

    /// <summary>There is no tournament to get into.</summary>
    internal void Reset()
    {
        IsOpen = false;
        Leagues.EntryNews.ClearMissed();
        LeagueEntryClock.Instance.MoveEnd(TimeSpan.Zero);
        StoredLeagueEntry.Delete();
    }

    /// <summary>
    /// The entry is open, but won levels can't get the player in: the cloud has refused them, or the tournament has
    /// ended. It has to be asked which tournament runs now.
    /// </summary>
    internal bool AwaitsCloud
    {
        get
        {
            var secondsLeft = LeagueEntryClock.Instance.RemainingTime;
            // No event lasts longer than that: the device's clock has been set back.
            var hasCredibleEnd = secondsLeft > 0 && secondsLeft <= EventEnd.MaxDuration.TotalSeconds;
            return IsOpen && (Points.AreEnough || !hasCredibleEnd);
        }
    }
}
