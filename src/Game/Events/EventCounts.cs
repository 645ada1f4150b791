using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts for the events what the player does in a level. Which events take part is decided once, as the level is read:
/// one that begins or ends during the level changes nothing.
/// </summary>
public sealed partial class EventCounts : PartOfBoard
{
    /// <summary>The leagues' tournament for blasts counts this level.</summary>
    internal bool CountsBlasts;

    /// <summary>The leagues' tournament for stars counts this level.</summary>
    internal bool CountsStars;

    /// <summary>Ghosts that have been caught in this level.</summary>
    internal int GhostCount;

    /// <summary>Blasts of this level so far. The end of the level rounds them up.</summary>
    internal float BlastCount;

    /// <summary>
    /// New stars of this level are seen to count for their tournament: it is one of the road, and is played for the
    /// first time.
    /// </summary>
    internal bool ShowsTournamentParticles;

    /// <param name="record">The player's record of the level, as the attempt begins.</param>
    internal void JoinEvents(LevelRecord record)
    {
        // Levels of seasons count for no league.
        var map = MapController.Instance;
        var countsForLeagues = map != null && !map.State.IsSeason;
        CountsStars = countsForLeagues && EventCredits.IsWanted(LeagueTournamentType.Star);

        // A level that was won before can only bring more stars.
        var wasWonBefore = record.LevelScore > 0;
        if (!wasWonBefore)
            JoinEventsOfNewLevels(record, countsForLeagues);
    }

    private void JoinEventsOfNewLevels(LevelRecord record, bool countsForLeagues)
    {
        ShowsTournamentParticles = countsForLeagues;
        CountsBlasts = countsForLeagues && EventCredits.IsWanted(LeagueTournamentType.Blast);
        var isFarEnoughForGhosts =
            UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeSeasons;
        Board.GhostSweets.SetCounted(isFarEnoughForGhosts && GhostTournamentController.Instance.Counts);
        TrophyTournamentManager.Instance.NoteIn(record);
    }

    internal void Forget() => (GhostCount, BlastCount) = (0, 0);

    /// <summary>The level has ended.</summary>
    internal void Leave()
    {
        Forget();
        ShowsTournamentParticles = false;
    }

    internal void CountGhost()
    {
        GhostCount++;
        GhostTournamentController.Instance.ShowLevelScore(GhostCount);
    }
}
