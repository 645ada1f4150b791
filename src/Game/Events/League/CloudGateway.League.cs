using System.Globalization;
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

    /// <summary>
    /// Goes on with the place that the player has. If they have none and are not getting into a tournament either,
    /// looks for one.
    /// </summary>
    private void UpdateLeagueTournament()
    {
        // A player who is too late hears of it when the tournament is looked for again.
        if (Leagues.Entry.AwaitsCloud || LeagueEntryClock.Instance.IsTimeOver)
            Leagues.Entry.Close();
        if (TryResume(StarTournamentController.Instance) || TryResume(BlastTournamentController.Instance))
            return;
        if (!Leagues.Entry.IsOpen)
            LookForLeagueTournaments();
    }

    /// <returns>False if the player has no place there.</returns>
    private bool TryResume<T>(LeagueTournament<T> tournament)
        where T : Component, new()
    {
        var id = tournament.TakeUpPlace();
        if (id == 0)
            return false;
        Leagues.SetCurrentTournament(tournament.Kind);
        (LeagueTournamentId, LeagueTournamentKind) = (id, tournament.Kind);
        tournament.JoinOrResume();
        return true;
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
        {
            if (!TryAskForEarnedPlace())
                Leagues.ResetCurrentTournament();
        }
        else if (LeagueTournamentRow.TryRead(row) is { } tournament)
        {
            LeagueRow = tournament;
            OnLeagueTournamentFound(tournament);
        }
        else
            Log.Warn($"{LeagueTable}: {row.Text("Id")} does not begin, for its numbers cannot be read. {WhatIdsAre}");
    }

    private void OnLeagueTournamentFound(LeagueTournamentRow tournament)
    {
        // Nothing can be said about a tournament without an end.
        if (!TryReadTime(tournament.EndDate, out _))
            return;
        if (TryAskForEarnedPlace())
            return;
        if (!CanTakePart(tournament))
        {
            Leagues.ResetCurrentTournament();
            return;
        }

        StoredLeagueResult.NoteNewTournament();
        (LeagueTournamentId, LeagueTournamentKind) = (tournament.Id, tournament.Kind);
        ForgetOtherTournaments(tournament);
        LookUpLeaguePlace(tournament);
    }

    /// <summary>
    /// The player had won enough to get into a tournament that no longer runs, and may have a place there that this
    /// device has never heard of. Asks for it. If there is none, that tournament is forgotten, and the next one looked
    /// for.
    /// </summary>
    /// <returns>Whether there is such a tournament.</returns>
    private bool TryAskForEarnedPlace()
    {
        if (!Leagues.Entry.HasEnoughPoints)
            return false;
        foreach (var kind in LeagueManager.Kinds)
        {
            var id = StoredLeagueEntry.TournamentIdOf(kind);
            var runsNoLonger = id != 0 && id != LeagueRow.Id;
            if (!runsNoLonger)
                continue;
            LeagueManager.Of(kind)!.ExpectPlace(id, Leagues.Entry.Score);
            UpdateLeagueTournament();
            return true;
        }

        return false;
    }
}
