namespace Pelloria.Game;

/// <summary>Says whether the player can still get into a tournament of the leagues.</summary>
internal static class LeagueAdmission
{
    /// <summary>
    /// A player with fewer new levels ahead can't get into the tournament for blasts: only new levels bring points
    /// there.
    /// </summary>
    internal const int LevelsForBlasts = 20;

    internal static bool CanTakePart(LeagueTournamentRow tournament)
    {
        if (tournament.Kind == LeagueTournamentType.None || SettledLeagueTournament.IsSettled(tournament.Id))
            return false;
        // The game may have been closed before the player heard of their place: it is asked for, however late it is.
        var wasQualifying = StoredLeagueEntry.TournamentIdOf(tournament.Kind) == tournament.Id;
        return wasQualifying || (AdmitsPlayer(tournament) && !IsClosing(tournament));
    }

    internal static bool AdmitsPlayer(LeagueTournamentRow tournament)
    {
        if (tournament.Players >= tournament.PlayerLimit)
            return false;
        var newLevels = UserProfile.TotalLevels - UserProfile.LastUnlockedLevel;
        return tournament.Kind != LeagueTournamentType.Blast || newLevels >= LevelsForBlasts;
    }

    internal static bool IsClosing(LeagueTournamentRow tournament) =>
        EventTime.LeftUntil(tournament.EndDate) <= EventTime.MinTimeLeft;
}
