using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Which events count what happens on this board. Asked once, as the level is read: what begins or ends meanwhile
/// changes nothing.
/// </summary>
public sealed partial class EventCounts : PartOfBoard
{
    internal bool CountsBlasts, CountsStars;

    /// <param name="record">The player's record of the level, as the attempt begins. Most events count a level until it has been won.</param>
    internal void JoinEvents(LevelRecord record)
    {
        var map = MapController.Instance;
        var isOnMap = map != null && !map.State.IsTheme;
        CountsStars = isOnMap && (StarTournamentController.Instance.Counts || EventCredits.IsEntry(LeagueTournamentType.Star));
        if (record.LevelScore > 0) return;

        ShowsTournamentParticles = isOnMap;
        CountsBlasts = isOnMap && (BlastTournamentController.Instance.Counts || EventCredits.IsEntry(LeagueTournamentType.Blast));
        // Ghosts come with it, whatever the season.
        Board.GhostSweets.SetCounted(GhostTournamentController.Instance.Counts
            && UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.candy_tournament_min_level);
        TrophyTournamentManager.Instance.NoteIn(record);
    }

    internal int GhostCount;

    internal void CountGhost()
    {
        GhostCount++;
        GhostTournamentController.Instance.ShowLevelScore(GhostCount);
    }
}
