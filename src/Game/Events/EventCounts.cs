using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts for the events what the player does in a level. What it counts is decided once, as the level is read. Only
/// ghosts may join later, when the cloud answers after a start of the game. A tournament that has ended by the time of
/// the win gets nothing.
/// </summary>
public sealed class EventCounts : BoardPart
{
    /// <summary>The leagues' tournament for blasts counts this level.</summary>
    internal bool CountsBlasts { get; private set; }

    /// <summary>The leagues' tournament for stars counts this level.</summary>
    internal bool CountsStars { get; private set; }

    /// <summary>Ghosts that have been caught in this level.</summary>
    internal int GhostCount { get; set; }

    /// <summary>Blasts of this level so far. The end of the level rounds them up.</summary>
    internal float BlastCount { get; set; }

    /// <summary>
    /// New stars fly to their tournament's box: this level counts for the leagues, and had not been won before.
    /// </summary>
    internal bool ShowsStarFlights { get; set; }

    /// <summary>The level is read: decides which events it counts for.</summary>
    /// <param name="record">The player's record of the level, as the attempt begins. Gets the wins in a row, for the
    /// cloud's statistics.</param>
    internal void JoinEvents(LevelRecord record)
    {
        // Levels of seasons count for no league.
        var map = MapController.Instance;
        var countsForLeagues = map != null && !map.State.IsSeason;
        CountsStars = countsForLeagues && LeagueCredits.ArePointsCounted(LeagueTournamentType.Star);

        // A level that was won before can only bring more stars.
        var wasWonBefore = record.LevelScore > 0;
        if (!wasWonBefore)
            JoinEventsOfNewLevels(record, countsForLeagues);
    }

    private void JoinEventsOfNewLevels(LevelRecord record, bool countsForLeagues)
    {
        ShowsStarFlights = countsForLeagues;
        CountsBlasts = countsForLeagues && LeagueCredits.ArePointsCounted(LeagueTournamentType.Blast);
        UpdateGhostCounting();
        TrophyTournamentManager.Instance.WriteWinsInto(record);
    }

    /// <summary>Ghosts come onto the board, and are counted, if their tournament runs.</summary>
    private void UpdateGhostCounting()
    {
        var areGhostsUnlocked =
            UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeGhosts;
        var shouldCountGhosts = areGhostsUnlocked && GhostTournamentController.Instance.CountsPoints;
        Board.GhostArrivals.Begin(shouldCountGhosts);
        Board.GhostCounts.SetEnabled(shouldCountGhosts);
    }

    internal void CountGhost()
    {
        GhostCount++;
        GhostTournamentController.Instance.ShowLevelScore(GhostCount);
    }

    /// <summary>
    /// Counts special sweets that the player makes, called blasts. Something sparkles where they are.
    /// </summary>
    /// <param name="blasts">What the special is worth, such as 0.5.</param>
    internal void CountForBlastTournament(float blasts, Cell cell)
    {
        const string effect = "tournament_collection";
        const float effectHeight = 7;
        if (IsWon || !CountsBlasts)
            return;

        BlastCount += blasts;
        BlastTournamentController.Instance.ShowLevelScore(BlastCount);
        if (cell.Piece == null)
            SpawnEffectOver(cell, effect, effectHeight);
        else
            AttachEffect(cell.Piece, effect, effectHeight);
        PlaySound(BoardClips.Instance.BlastsCounted, oncePerStep: true);
    }
}
