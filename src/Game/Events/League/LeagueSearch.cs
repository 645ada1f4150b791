using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds the tournament of the leagues for the player. First comes one in which they have a place
/// (<see cref="StoredLeaguePlace"/>), then one in which they may have a place without having heard of it
/// (<see cref="UnansweredLeagueEntry"/>). Otherwise the cloud names the tournament that runs, and the player can get
/// into that.
/// </summary>
internal static class LeagueSearch
{
    /// <summary>The tournament that the cloud has named last. Its id is 0 before that, and if none runs.</summary>
    internal static LeagueTournamentRow Announced { get; private set; } = new();

    /// <summary>To be called at each start of the game, and whenever a tournament may have begun or ended.</summary>
    internal static void Update()
    {
        var entry = LeagueManager.Instance.Entry;
        // A player who is too late hears of it when the tournament is looked for again.
        if (entry.AwaitsCloud || LeagueEntryClock.Instance.IsTimeOver)
            entry.Close();

        if (StoredLeaguePlace.Restore() is { } place)
            place.Resume();
        else if (!entry.IsOpen)
            Search();
    }

    /// <summary>Asks the cloud which tournament runs. The player has no place, as far as this device knows.</summary>
    internal static void Search()
    {
        if (!EventSearchSchedule.RequireCloudOrRetryLater())
            return;
        Announced = new LeagueTournamentRow();
        EventAnnouncements.Read(
            TournamentTables.Leagues,
            row => EventAnnouncements.IsExcluded(row) ? null : row,
            OnRead
        );
    }

    private static void OnRead(List<Row> running)
    {
        // Exactly one tournament may run for this version. With any other number there is none.
        if (running is not [var row])
        {
            Choose(running: null);
            return;
        }

        if (LeagueTournamentRow.TryRead(row) is not { } tournament)
        {
            Log.Warn(
                $"{TournamentTables.Leagues}: {row.Text("Id")} does not begin, for its numbers or its end cannot be read. "
                    + EventAnnouncements.WhatIdsAre
            );
            return;
        }

        Announced = tournament;
        Choose(tournament);
    }

    /// <param name="running">Null if no tournament runs.</param>
    private static void Choose(LeagueTournamentRow? running)
    {
        // The player may have a place in an earlier tournament, of which this device has not heard: that comes first.
        if (UnansweredLeagueEntry.Find() is { } unanswered)
            unanswered.RequestPlace();
        else if (running is not null && LeagueAdmission.CanTakePart(running))
            Enter(running);
        else
            LeagueManager.Instance.ResetCurrentTournament();
    }

    /// <summary>Makes this the player's tournament, and asks whether they have a place in it already.</summary>
    private static void Enter(LeagueTournamentRow tournament)
    {
        SettledLeagueTournament.ClearPrizeTaken();
        ChosenLeagueTournament.Choose(tournament.Kind, tournament.Id);
        // What the player has won for getting into another one does not count here.
        if (StoredLeagueEntry.IsForOtherThan(tournament))
            LeagueTournaments.Require(tournament.Kind).ResetTournament();
        LeaguePlaceLookup.LookUp(tournament);
    }
}
