using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out which tournament of the leagues runs. If the player has a place in one already, it goes on with that.
/// </summary>
public sealed partial class CloudGateway
{
    internal const string LeagueTable = "PL_Tournaments";

    /// <summary>The tournament that ran at the last look. Without one, its id is 0.</summary>
    public LeagueTournamentRow LeagueRow { get; private set; } = new();

    /// <summary>The tournament in which the player has a place, or can get one; 0 before one is found.</summary>
    public int LeagueTournamentId { get; private set; }

    /// <summary>What brings points in that tournament.</summary>
    public LeagueTournamentType LeagueTournamentKind { get; private set; } = LeagueTournamentType.None;

    private static LeagueManager Leagues => LeagueManager.Instance;

    // ---- Going on with a place ----

    /// <summary>A tournament in which the player has a place, or has earned one.</summary>
    private sealed record HeldLeaguePlace(LeagueTournamentType Kind, int TournamentId);

    /// <summary>
    /// Goes on with the place that the player has. If they have none and are not getting into a tournament either,
    /// looks for one.
    /// </summary>
    private void UpdateLeagueTournament()
    {
        // A player who is too late hears of it when the tournament is looked for again.
        if (Leagues.Entry.AwaitsCloud || LeagueEntryClock.Instance.IsTimeOver)
            Leagues.Entry.Close();

        var place = TakeUpLeaguePlace();
        if (place is not null)
            ResumeLeagueTournament(place);
        else if (!Leagues.Entry.IsOpen)
            LookForLeagueTournaments();
    }

    /// <summary>
    /// Takes up the place that the player goes on with: one in the tournament for stars comes first. It may have been
    /// postponed until its tournament began.
    /// </summary>
    /// <returns>Null if the player has no place.</returns>
    private static HeldLeaguePlace? TakeUpLeaguePlace()
    {
        var starsId = StarTournamentController.Instance.TakeUpPlace();
        if (starsId != 0)
            return new HeldLeaguePlace(LeagueTournamentType.Star, starsId);

        var blastsId = BlastTournamentController.Instance.TakeUpPlace();
        return blastsId != 0 ? new HeldLeaguePlace(LeagueTournamentType.Blast, blastsId) : null;
    }

    private void ResumeLeagueTournament(HeldLeaguePlace place)
    {
        Leagues.SetCurrentTournament(place.Kind);
        (LeagueTournamentId, LeagueTournamentKind) = (place.TournamentId, place.Kind);
        LeagueManager.Require(place.Kind).JoinOrResume();
    }

    /// <summary>Once on each device: an older way of counting in the leagues left its state behind.</summary>
    private static void ResetLeaguesOnce()
    {
        const string doneKey = "LeaguePrefsResetManually";
        if (Settings.GetInt(doneKey) != 0)
            return;
        StarTournamentController.Instance.ForgetPlace();
        BlastTournamentController.Instance.ForgetPlace();
        Leagues.ResetCurrentTournament();
        Settings.SetInt(doneKey, 1);
    }

    // ---- Which tournament runs ----

    public void LookForLeagueTournaments()
    {
        if (!RequireCloudForEvents())
            return;
        LeagueRow = new LeagueTournamentRow();
        ReadEvents<Row>(LeagueTable, AddLeagueTournament, OnLeagueTournamentsRead);
    }

    private static void AddLeagueTournament(List<Row> running, Row row)
    {
        if (!IsExcluded(row))
            running.Add(row);
    }

    /// <summary>Exactly one tournament may run for this version. With any other number there is none.</summary>
    private void OnLeagueTournamentsRead(List<Row> running)
    {
        if (running is not [var row])
            OnNoLeagueTournamentFound();
        else if (LeagueTournamentRow.TryRead(row) is { } tournament)
            OnLeagueTournamentFound(tournament);
        else
            Log.Warn($"{LeagueTable}: {row.Text("Id")} does not begin, for its numbers cannot be read. {WhatIdsAre}");
    }

    private void OnNoLeagueTournamentFound()
    {
        if (FindEarnedPlace() is { } earned)
            AskForEarnedPlace(earned);
        else
            Leagues.ResetCurrentTournament();
    }

    private void OnLeagueTournamentFound(LeagueTournamentRow tournament)
    {
        LeagueRow = tournament;
        // Nothing can be said about a tournament without an end.
        if (!TryReadTime(tournament.EndDate, out _))
            return;

        if (FindEarnedPlace() is { } earned)
            AskForEarnedPlace(earned);
        else if (CanTakePart(tournament))
            EnterLeagueTournament(tournament);
        else
            Leagues.ResetCurrentTournament();
    }

    /// <summary>Makes this the player's tournament, and asks whether they have a place in it already.</summary>
    private void EnterLeagueTournament(LeagueTournamentRow tournament)
    {
        StoredLeagueResult.NoteNewTournament();
        (LeagueTournamentId, LeagueTournamentKind) = (tournament.Id, tournament.Kind);
        ForgetOtherTournaments(tournament);
        LookUpLeaguePlace(tournament);
    }

    // ---- A place in a tournament that is over ----

    /// <summary>
    /// Finds a tournament that no longer runs, and for which the player had won enough points. They may have a place
    /// there that this device has never heard of.
    /// </summary>
    private HeldLeaguePlace? FindEarnedPlace()
    {
        if (!Leagues.Entry.HasEnoughPoints)
            return null;

        foreach (var kind in LeagueManager.Kinds)
        {
            var id = StoredLeagueEntry.TournamentIdOf(kind);
            var runsNoLonger = id != 0 && id != LeagueRow.Id;
            if (runsNoLonger)
                return new HeldLeaguePlace(kind, id);
        }

        return null;
    }

    /// <summary>
    /// Asks the cloud for the place as if the player had it. If there is none, the answer makes the device forget that
    /// tournament, and look for the next one.
    /// </summary>
    private void AskForEarnedPlace(HeldLeaguePlace earned)
    {
        LeagueManager.Require(earned.Kind).ExpectPlace(earned.TournamentId, Leagues.Entry.Score);
        Leagues.Entry.Close();
        // The player may have a place in the other tournament, too, which then comes first.
        ResumeLeagueTournament(TakeUpLeaguePlace() ?? earned);
    }
}
