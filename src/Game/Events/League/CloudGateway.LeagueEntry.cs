using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A tournament of the leagues runs: finds out whether the player has a place in it, and if not, whether they can still
/// get one.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// A player with fewer new levels ahead can't get into the tournament for blasts: only new levels bring points
    /// there.
    /// </summary>
    private const int LevelsForBlasts = 20;

    // ---- Can the player take part? ----

    private static bool CanTakePart(LeagueTournamentRow tournament)
    {
        if (tournament.Kind == LeagueTournamentType.None || StoredLeagueResult.IsSettled(tournament.Id))
            return false;
        // The game may have been closed before the player heard of their place: it is asked for, however late it is.
        var wasGettingIn = StoredLeagueEntry.TournamentIdOf(tournament.Kind) == tournament.Id;
        return wasGettingIn || (HasRoom(tournament) && !IsClosing(tournament));
    }

    private static bool HasRoom(LeagueTournamentRow tournament)
    {
        if (tournament.Players >= tournament.PlayerLimit)
            return false;
        var newLevels = UserProfile.TotalLevels - UserProfile.LastUnlockedLevel;
        return tournament.Kind != LeagueTournamentType.Blast || newLevels >= LevelsForBlasts;
    }

    private static bool IsClosing(LeagueTournamentRow tournament) => TimeOf(tournament.EndDate) - Now <= ShortestEvent;

    /// <summary>What the player has won for getting into other tournaments does not count for this one.</summary>
    private static void ForgetOtherTournaments(LeagueTournamentRow tournament)
    {
        var others = Array.FindAll(LeagueManager.Kinds, kind => IsGettingIntoOther(kind, tournament));
        // An earlier tournament of the same kind may have left a place and a prize, which go with it.
        if (others.Contains(tournament.Kind))
            LeagueManager.Require(tournament.Kind).ResetTournament();
        else if (others.Length > 0)
            Leagues.ResetCurrentTournament();
    }

    private static bool IsGettingIntoOther(LeagueTournamentType kind, LeagueTournamentRow tournament)
    {
        var id = StoredLeagueEntry.TournamentIdOf(kind);
        return id != 0 && id != tournament.Id;
    }

    // ---- Has the player a place? ----

    private void LookUpLeaguePlace(LeagueTournamentRow tournament)
    {
        if (WaitsForUser(() => LookUpLeaguePlace(tournament)) || WaitsForId(() => LookUpLeaguePlace(tournament)))
            return;
        var key = SlotKeyOf(tournament.Id);
        Online.Ask(
            "look up the player's place",
            services => services.Tables.Load(LeagueSlotTable, key),
            IfSamePlayer<Answer<Row?>>(answer =>
            {
                if (!answer.IsDone)
                {
                    isEventLookDue = true;
                    WriteLog(nameof(LookUpLeaguePlace), $": {answer.Outcome}");
                }
                else if (answer.Value is { } row)
                    ResumeLeaguePlace(tournament, RowMapper.FromRow<LeaguePlaceRow>(row));
                else
                    OfferLeagueEntry(tournament);
            })
        );
    }

    private static void OfferLeagueEntry(LeagueTournamentRow tournament)
    {
        if (!HasRoom(tournament))
            Leagues.ResetCurrentTournament();
        else if (IsClosing(tournament) && Leagues.Entry.Score < tournament.MinimumScore)
            Leagues.Entry.Refuse(tournament.Kind);
        else
            Leagues.Entry.Open(tournament);
    }

    private static void ResumeLeaguePlace(LeagueTournamentRow tournament, LeaguePlaceRow place)
    {
        var end = EndOf(tournament, place);
        if (place.TournamentName != tournament.TournamentName || TimeOf(end) <= Now)
            return;
        Leagues.TakeRules(tournament);
        LeagueManager.StoreKind(tournament.Kind);
        var controller = LeagueManager.Require(tournament.Kind);
        controller.ExpectPlace(place.TournamentNumber, Leagues.Entry.Score);
        controller.SetPlace(place, end);
        controller.JoinOrResume();
    }
}
