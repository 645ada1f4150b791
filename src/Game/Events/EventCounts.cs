using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts for the events what the player does in a level. Which events take part is decided once, as the level is read:
/// one that begins or ends during the level changes nothing.
/// </summary>
public sealed partial class EventCounts : PartOfBoard
{
    /// <summary>The leagues' tournament for blasts, or that for stars, counts this level.</summary>
    internal bool CountsBlasts,
        CountsStars;

    /// <summary>Ghosts that have been caught in this level.</summary>
    internal int GhostCount;

    /// <param name="record">The player's record of the level, as the attempt begins.</param>
    internal void JoinEvents(LevelRecord record)
    {
        var map = MapController.Instance;
        var isOnMap = map != null && !map.State.IsTheme;
        CountsStars =
            isOnMap && (StarTournamentController.Instance.Counts || EventCredits.IsEntry(LeagueTournamentType.Star));
        // Only stars count in a level that was won before.
        var wasWonBefore = record.LevelScore > 0;
        if (wasWonBefore)
            return;

        ShowsTournamentParticles = isOnMap;
        CountsBlasts =
            isOnMap && (BlastTournamentController.Instance.Counts || EventCredits.IsEntry(LeagueTournamentType.Blast));
        var isFarEnoughForGhosts =
            UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeSeasons;
        Board.GhostSweets.SetCounted(GhostTournamentController.Instance.Counts && isFarEnoughForGhosts);
        TrophyTournamentManager.Instance.NoteIn(record);
    }

    internal void CountGhost()
    {
        GhostCount++;
        GhostTournamentController.Instance.ShowLevelScore(GhostCount);
    }
}
