using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The points that won levels bring for getting into a tournament of the leagues. With enough of them the player is
/// owed a gift, and the cloud is asked for their place. There they begin with these points.
/// </summary>
public sealed class LeagueEntryPoints
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    public int Total
    {
        get => StoredLeagueEntry.Score;
        private set => StoredLeagueEntry.Score = value;
    }

    internal bool AreEnough => Total >= Leagues.Rules.MinimumEntryScore;

    /// <summary>
    /// What the player wins adds to these points: the entry is open, or they have earned a place and wait for it.
    /// </summary>
    internal bool CanGrow
    {
        get
        {
            var waitsForPlace = AreEnough && LeagueTournaments.Current is { TournamentId: 0 };
            return Leagues.Entry.IsOpen || waitsForPlace;
        }
    }

    /// <summary>The player has won a level.</summary>
    public void Add(int points)
    {
        if (Leagues.Entry.IsTooLate)
        {
            Leagues.EntryNews.AnnounceMissed();
            return;
        }

        if (!CanGrow)
            return;

        var wereEnough = AreEnough;
        Total += points;
        if (!AreEnough)
            return;
        LeagueBank.MarkCountedAtEntry();
        if (!wereEnough)
            AnnounceEarnedPlace();
        // If the cloud can't be asked for the place now, the next points do so.
        if (Internet.IsReachable)
            LeagueTournaments.Current?.JoinOrResume();
    }

    private static void AnnounceEarnedPlace()
    {
        LeagueEntryGift.MarkOwed();
        Leagues.EntryNews.AnnounceWon();
    }

    /// <summary>
    /// The player has lost one of five levels, whose points had counted here at once. Nobody loses what helps them to
    /// get in, only what they would begin with beyond that. Say, 20 points are needed and 10 are lost: 26 become 20,
    /// and 15 stay 15.
    /// </summary>
    internal void Subtract(int points)
    {
        if (CanGrow && AreEnough)
            Total = Math.Max(Total - points, Leagues.Rules.MinimumEntryScore);
    }
}
