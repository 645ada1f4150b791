using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Which events count what happens on this board. Asked once, as the level is read: what begins or ends meanwhile
/// changes nothing.
/// </summary>
public sealed partial class EventCounts : PartOfBoard
{
    internal bool CountsBlasts, CountsStars;

    /// <param name="record">The player's record of the level, as the attempt begins. Most events count a level until it has been won.</param>
    internal void JoinEvents(LevelData record)
    {
        var map = EpisodeScreenManager.instance;
        var isOnMap = map != null && !map.EpisodeData._isSpecialEpisode;
        CountsStars = isOnMap && (StarTournamentController.Instance.Counts || EventCredits.IsEntry(LeaderBoardTournaments.Star));
        if (record.LevelScore > 0) return;

        ShowTournamentParticle = isOnMap;
        CountsBlasts = isOnMap && (TournamentController.instance.Counts || EventCredits.IsEntry(LeaderBoardTournaments.Blast));
        // Ghosts come with it, whatever the season.
        Board.GhostSweets.SetCounted(CandyTournamentController.Instance.Counts
            && UserProfile.LastUnlokedLevel > FirebaseController.Instance.remoteConfig.candy_tournament_min_level);
        TrophyTournamentManager.Instance.NoteIn(record);
    }

    internal int SeasonTournamentCounter;

    internal void ProcessSeasonTournamentCounter()
    {
        SeasonTournamentCounter++;
        CandyTournamentController.Instance.onLeagueScoreUpdateInGameplay(SeasonTournamentCounter);
    }
}
