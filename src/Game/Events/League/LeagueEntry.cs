using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the player gets into a tournament of the leagues. Once it is announced, won levels bring points for it, and with
/// enough of them the cloud is asked for a place. In the last two hours of the tournament it is too late.
/// </summary>
public sealed class LeagueEntry
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    /// <summary>
    /// A tournament is announced, and the cloud has not been asked for the player's place in it. If it refuses them,
    /// the entry opens again.
    /// </summary>
    public bool IsOpen { get; private set; }

    /// <summary>Points that the player has won for getting in.</summary>
    public int Score
    {
        get => StoredLeagueEntry.Score;
        private set => StoredLeagueEntry.Score = value;
    }

    /// <summary>Whether these points have led to a place, only the cloud may know.</summary>
    internal bool HasEnoughPoints => Score >= Leagues.Rules.MinimumEntryScore;

    /// <summary>The time to get in has run out while the game was open, and the player has not been told.</summary>
    internal bool IsTooLate => IsOpen && LeagueEntryClock.Instance.IsTimeOver;

    /// <summary>
    /// Won levels can't bring the player any nearer to this tournament, and the cloud has to be asked what comes now.
    /// </summary>
    internal bool AwaitsCloud
    {
        get
        {
            if (!IsOpen)
                return false;
            var secondsLeft = LeagueEntryClock.Instance.RemainingTime;
            var hasTournamentEnded = secondsLeft <= 0;
            // No event lasts that long: the device's clock has been set back.
            var wasClockWrong = secondsLeft > EventEnd.Longest.TotalSeconds;
            return HasEnoughPoints || hasTournamentEnded || wasClockWrong;
        }
    }

    // ---- It opens and closes ----

    /// <summary>The player can get into this tournament from now on, or has won enough for it already.</summary>
    public void Open(LeagueTournamentRow tournament)
    {
        StoredLeagueEntry.StoreTournament(tournament);
        Leagues.Rules.Take(tournament);
        if (IsOpen)
            return;

        LeagueTournaments.StoreKind(tournament.Kind);
        LeagueTournaments.SetCurrent(tournament.Kind);
        Leagues.EntryNews.CancelMissed();
        LeagueEntryClock.Instance.MoveEnd(DateText.Read(tournament.EndDate) - Clock.Utc);
        if (HasEnoughPoints)
        {
            AskForPlaceAgain(tournament.Kind);
            return;
        }

        IsOpen = true;
        LeagueEntryClock.Instance.StartTimer();
        Leagues.EntryNews.AnnounceOpened();
    }

    /// <summary>
    /// The player has had enough points before, but no place: there was no connection then, or the cloud refused it.
    /// </summary>
    private static void AskForPlaceAgain(LeagueTournamentType kind)
    {
        if (!LeagueEntryGift.WasEverOwed)
            LeagueEntryGift.Owe();
        LeagueTournaments.Require(kind).JoinOrResume();
    }

    /// <summary>The player's place is asked for or there, or it is too late to get one.</summary>
    internal void Close() => IsOpen = false;

    /// <summary>The cloud had no place for the player. They can go on, unless another tournament has come.</summary>
    /// <param name="kind">The tournament that was asked.</param>
    internal void Reopen(LeagueTournamentType kind)
    {
        var isStillCurrent = LeagueTournaments.CurrentKind == kind;
        IsOpen = isStillCurrent;
    }

    /// <summary>There is no tournament to get into.</summary>
    internal void Forget()
    {
        IsOpen = false;
        Leagues.EntryNews.ForgetMissed();
        LeagueEntryClock.Instance.MoveEnd(TimeSpan.Zero);
        StoredLeagueEntry.Forget();
    }

    // ---- Points ----

    /// <summary>
    /// What the player wins counts for getting in. That goes on while the place that they have earned is on its way.
    /// </summary>
    internal bool CountsPoints
    {
        get
        {
            var isPlaceOnItsWay = HasEnoughPoints && LeagueTournaments.Current is { TournamentId: 0 };
            return IsOpen || isPlaceOnItsWay;
        }
    }

    /// <summary>The player has won a level.</summary>
    public void AddScore(int score)
    {
        if (IsTooLate)
        {
            Leagues.EntryNews.AnnounceMissed();
            return;
        }

        if (!CountsPoints)
            return;

        var hadEnoughPoints = HasEnoughPoints;
        Score += score;
        if (!HasEnoughPoints)
            return;

        LeagueBank.NoteCountedAtEntry();
        if (!hadEnoughPoints)
            OweGift();
        if (Internet.IsReachable)
            LeagueTournaments.Current?.JoinOrResume();
    }

    private static void OweGift()
    {
        LeagueEntryGift.Owe();
        Leagues.EntryNews.AnnounceWon();
    }

    /// <summary>
    /// The player has lost points that had counted for getting in. A player who had enough still gets in: with 20
    /// points needed, 26 won and 10 lost, 20 are left.
    /// </summary>
    internal void TakeBack(int points)
    {
        if (CountsPoints && HasEnoughPoints)
            Score = Math.Max(Score - points, Leagues.Rules.MinimumEntryScore);
    }
}
