namespace Pelloria.Game;

/// <summary>Hands the player's place, as the cloud has it, to the tournament on this device.</summary>
internal static class LeaguePlaceOnDevice
{
    /// <summary>
    /// The player competes in the league in which they have joined, unless the place is settled: they may have risen
    /// since.
    /// </summary>
    internal static void CompeteInLeagueOf(LeaguePlaceRow place)
    {
        var league = PlayerLeague.Parse(place.League);
        if (!place.IsPrizeTaken && league != 0)
            LeagueManager.Instance.PlayerLeague.CompeteIn(league);
    }

    internal static void TakeOver(LeaguePlaceRow place, LeaguePlaceRequest request)
    {
        var tournament = request.Tournament;
        if (LeagueTournaments.Of(request.Kind) is { } controller)
        {
            // Each league has its own percents, and the player may have changed leagues since the tournament was
            // announced. Without its row the last rules hold.
            if (tournament is not null)
                LeagueManager.Instance.Rules.SetPercents(tournament.PromotionPercents, tournament.DemotionPercents);
            LeagueTournaments.SetCurrent(request.Kind);
            controller.SetPlace(place, EndOf(tournament, place));
        }

        request.Answer(RequestStatus.Success);
    }

    /// <summary>The tournament's row counts: the makers may have put the end right since the player joined.</summary>
    internal static string EndOf(LeagueTournamentRow? tournament, LeaguePlaceRow place)
    {
        if (tournament is null || tournament.StartDate != place.StartTime)
            return place.EndTime;
        return EventTime.TryRead(tournament.EndDate, out _) ? tournament.EndDate : place.EndTime;
    }
}
