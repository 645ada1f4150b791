using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Lets the tournament on this device take over the player's place from the cloud: their slot, their league, and when
/// the tournament ends.
/// </summary>
internal static class LeaguePlaceOnDevice
{
    /// <summary>Reads a place that the player has had before, under whichever id it goes on.</summary>
    internal static void ReadAndApply(string player, int tournamentId, LeaguePlaceRequest request) =>
        PlaceReader.Read(TournamentTables.LeaguePlaces, player, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                CloudLog.WriteFailure("read the player's place", answer.Outcome);
                request.Answer(RequestStatus.Failure);
            }
            else if (answer.Value is { } row)
                ResumePlace(RowMapper.FromRow<LeaguePlaceRow>(row), request);
            else
                request.AnswerGone();
        });

    private static void ResumePlace(LeaguePlaceRow place, LeaguePlaceRequest request)
    {
        SlotTimeRepair.RepairOnce(place);
        CompeteInLeagueOf(place);
        ApplyPlace(place, request);
    }

    /// <summary>
    /// The player competes in the league in which they have joined, unless the place is settled: they may have risen
    /// since.
    /// </summary>
    private static void CompeteInLeagueOf(LeaguePlaceRow place)
    {
        var league = PlayerLeague.Parse(place.League);
        if (league != PlayerLeague.None && !place.IsPrizeTaken)
            LeagueManager.Instance.PlayerLeague.CompeteIn(league);
    }

    /// <param name="place">The player's row, new or old.</param>
    /// <param name="request">Is told of success once the tournament has the place.</param>
    internal static void ApplyPlace(LeaguePlaceRow place, LeaguePlaceRequest request)
    {
        // The player may have settled the tournament here a moment ago, and the cloud has not heard of it.
        place.IsPrizeTaken |= SettledLeagueTournament.IsSettled(place.TournamentNumber);
        ApplyPercents(request.Tournament);
        LeagueTournaments.SetCurrent(request.Kind);
        LeagueTournaments.Require(request.Kind).SetPlace(place, EndOf(request.Tournament, place));
        request.Answer(RequestStatus.Success);
    }

    /// <summary>
    /// Each league has its own percents, and the player may have changed leagues since the tournament was announced.
    /// Without its row the last rules hold.
    /// </summary>
    private static void ApplyPercents(LeagueTournamentRow? tournament)
    {
        if (tournament is not null)
            LeagueManager.Instance.Rules.SetPercents(tournament.PromotionPercents, tournament.DemotionPercents);
    }

    /// <summary>
    /// The end that the tournament's row has, if it can be read: the makers may have put it right since the player
    /// joined. Otherwise the end that was known then.
    /// </summary>
    internal static string EndOf(LeagueTournamentRow? tournament, LeaguePlaceRow place)
    {
        // A row with another start announces another tournament.
        if (tournament is null || tournament.StartDate != place.StartTime)
            return place.EndTime;
        return EventTime.TryRead(tournament.EndDate, out _) ? tournament.EndDate : place.EndTime;
    }
}
