namespace Pelloria.Game;

/// <summary>Says whether the player can still get into a tournament of the leagues.</summary>
internal static class LeagueAdmission
{
    /// <summary>
    /// A player with fewer new levels ahead can't get into the tournament for blasts: only new levels bring points
    /// there.
    /// </summary>
    private const int LevelsForBlasts = 20;

    internal static bool CanTakePart(LeagueTournamentRow tournament)
    {
        if (tournament.Kind == LeagueTournamentType.None || StoredLeagueResult.IsSettled(tournament.Id))
            return false;
        // The game may have been closed before the player heard of their place: it is asked for, however late it is.
        var wasGettingIn = StoredLeagueEntry.TournamentIdOf(tournament.Kind) == tournament.Id;
        return wasGettingIn || (HasRoom(tournament) && !IsClosing(tournament));
    }

    internal static bool HasRoom(LeagueTournamentRow tournament)
    {
        if (tournament.Players >= tournament.PlayerLimit)
            return false;
        var newLevels = UserProfile.TotalLevels - UserProfile.LastUnlockedLevel;
        return tournament.Kind != LeagueTournamentType.Blast || newLevels >= LevelsForBlasts;
    }

    internal static bool IsClosing(LeagueTournamentRow tournament) =>
        EventTime.LeftUntil(tournament.EndDate) <= EventTime.ShortestEvent;

    /// <summary>What the player has won for getting into other tournaments does not count for this one.</summary>
    internal static void ForgetOthers(LeagueTournamentRow tournament)
    {
        var others = Array.FindAll(LeagueTournaments.Kinds, kind => IsGettingIntoOther(kind, tournament));
        // An earlier tournament of the same kind may have left a place and a prize, which go with it.
        if (others.Contains(tournament.Kind))
            LeagueTournaments.Require(tournament.Kind).ResetTournament();
        else if (others.Length > 0)
            LeagueManager.Instance.ResetCurrentTournament();
    }

    private static bool IsGettingIntoOther(LeagueTournamentType kind, LeagueTournamentRow tournament)
    {
        var id = StoredLeagueEntry.TournamentIdOf(kind);
        return id != 0 && id != tournament.Id;
    }
}
