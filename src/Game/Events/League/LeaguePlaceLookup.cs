/*
 * Loads the player's row for one tournament and branches on the answer. LookUp sends the request;
 * its callback calls Resume if there is a row and OfferEntry if there is none. A failed load does
 * neither and only asks for a later look.
 */
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud whether the player has a place in the tournament that runs. If not, they may get one.
/// </summary>
internal static class LeaguePlaceLookup
{
    internal static void LookUp(LeagueTournamentRow tournament)
    {
        if (CloudAccess.WaitsForUser(() => LookUp(tournament)) || PlayerIdentity.WaitsForId(() => LookUp(tournament)))
            return;
        var key = TournamentTables.PlaceKeyOf(tournament.Id);
        Online.Ask(
            "look up the player's place",
            services => services.Tables.Load(TournamentTables.LeaguePlaces, key),
            DeviceHandover.IfSamePlayer<Answer<Row?>>(answer =>
            {
                // Kept apart from an empty answer: a failure taken for "no row" could offer entry
                // to a player who has a place.
                if (!answer.IsDone)
                {
                    EventsDue.LookAgainLater();
                    CloudLog.WriteFailure("look up the player's place", answer.Outcome);
                }
                else if (answer.Value is { } row)
                    Resume(tournament, RowMapper.FromRow<LeaguePlaceRow>(row));
                else
                    OfferEntry(tournament);
            })
        );
    }

    private static void OfferEntry(LeagueTournamentRow tournament)
    {
        // Too few points matter only while closing: with a minimum of 20, 19 is then refused and
        // 20 gets in.
        if (!LeagueAdmission.HasRoom(tournament))
            LeagueManager.Instance.ResetCurrentTournament();
        else if (LeagueAdmission.IsClosing(tournament) && LeagueManager.Instance.Entry.Score < tournament.MinimumScore)
            LeagueManager.Instance.Entry.Refuse(tournament.Kind);
        else
            LeagueManager.Instance.Entry.Open(tournament);
    }

    private static void Resume(LeagueTournamentRow tournament, LeaguePlaceRow place)
    {
        var end = LeaguePlaceOnDevice.EndOf(tournament, place);
        // The key holds only the id, so the name is compared too. An end equal to now counts as
        // over.
        if (place.TournamentName != tournament.TournamentName || EventTime.Read(end) <= CloudSession.GetUtcNow())
            return;
        LeagueManager.Instance.Rules.Take(tournament);
        LeagueTournaments.StoreKind(tournament.Kind);
        var controller = LeagueTournaments.Require(tournament.Kind);
        // Comes before SetPlace, which adds entry points that the row lacks.
        controller.ExpectPlace(place.TournamentNumber, LeagueManager.Instance.Entry.Score);
        controller.SetPlace(place, end);
        controller.JoinOrResume();
    }
}
