using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud whether the player has a place in the tournament that runs. If so they go on with it; if not, they
/// may get one.
/// </summary>
internal static class LeaguePlaceLookup
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    internal static void LookUp(LeagueTournamentRow tournament)
    {
        if (CloudAccess.DeferUntilSessionOpens(LookUpAgain) || PlayerIdentity.DeferUntilIdKnown(LookUpAgain))
            return;
        var key = TournamentTables.PlaceKeyOf(tournament.Id);
        Online.Send(
            "look up the player's place",
            services => services.Tables.Load(TournamentTables.LeaguePlaces, key),
            DeviceHandover.OnlyForSamePlayer<Answer<Row?>>(answer => HandleAnswer(tournament, answer))
        );

        void LookUpAgain() => LookUp(tournament);
    }

    private static void HandleAnswer(LeagueTournamentRow tournament, Answer<Row?> answer)
    {
        if (!answer.IsDone)
        {
            EventSearchSchedule.RequestSearch();
            CloudLog.WriteFailure("look up the player's place", answer.Outcome);
        }
        else if (answer.Value is { } row)
            Resume(tournament, RowMapper.FromRow<LeaguePlaceRow>(row));
        else
            OfferEntry(tournament);
    }

    // ---- The player has a place ----

    private static void Resume(LeagueTournamentRow tournament, LeaguePlaceRow place)
    {
        var end = LeaguePlaceOnDevice.EndOf(tournament, place);
        var isOver = EventTime.Read(end) <= Clock.UtcNow;
        // A tournament for blasts and one for stars may have the same id.
        var isOfOtherTournament = place.TournamentName != tournament.TournamentName;
        // The player can't get another place either: the table has one row for a player and an id.
        if (isOver || isOfOtherTournament)
            return;

        Leagues.Rules.Apply(tournament);
        LeagueTournaments.StoreKind(tournament.Kind);
        ResumePlace(place, end, LeagueTournaments.Require(tournament.Kind));
    }

    private static void ResumePlace(LeaguePlaceRow place, string end, ISlotTournament tournament)
    {
        // Stored first, for SetPlace adds the points for getting in of which the row does not know.
        tournament.ExpectPlace(place.TournamentNumber, Leagues.Entry.Points.Total);
        tournament.SetPlace(place, end);
        tournament.JoinOrResume();
    }

    // ---- The player has none ----

    private static void OfferEntry(LeagueTournamentRow tournament)
    {
        var isAdmitted = LeagueAdmission.AdmitsPlayer(tournament);
        var hasEnoughPoints = Leagues.Entry.Points.Total >= tournament.MinimumScore;
        var isInTime = hasEnoughPoints || !LeagueAdmission.IsClosing(tournament);

        if (isAdmitted && isInTime)
            Leagues.Entry.Open(tournament);
        else if (isAdmitted && StoredLeagueEntry.IsSeen)
            AnnounceMissedEntry(tournament.Kind);
        else
            Leagues.ResetCurrentTournament();
    }

    /// <summary>The player knew of the tournament, and hears that it is too late.</summary>
    private static void AnnounceMissedEntry(LeagueTournamentType kind)
    {
        LeagueTournaments.SetCurrent(kind);
        Leagues.EntryNews.AnnounceMissed();
    }
}
