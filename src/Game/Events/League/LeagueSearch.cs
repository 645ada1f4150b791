using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud which tournament of the leagues runs, and whether the player can take part. If they have a place in
/// one already, the game goes on with that one.
/// </summary>
internal static class LeagueSearch
{
    /// <summary>The tournament that the cloud has named last. Its id is 0 before that, and if none runs.</summary>
    internal static LeagueTournamentRow Announced { get; private set; } = new();

    /// <summary>
    /// Goes on with the place that the player has. If they have none and are not getting into a tournament either,
    /// looks for one.
    /// </summary>
    internal static void Update()
    {
        var entry = LeagueManager.Instance.Entry;
        // A player who is too late hears of it when the tournament is looked for again.
        if (entry.AwaitsCloud || LeagueEntryClock.Instance.IsTimeOver)
            entry.Close();

        if (KnownLeaguePlace.TakeUp() is { } place)
            place.Resume();
        else if (!entry.IsOpen)
            LookFor();
    }

    /// <summary>Asks the cloud which tournament runs. The player has no place, as far as this device knows.</summary>
    internal static void LookFor()
    {
        if (!EventsDue.RequireCloudOrLookLater())
            return;
        Announced = new LeagueTournamentRow();
        EventAnnouncements.Read<Row>(TournamentTables.Leagues, AddIfForThisVersion, OnRead);
    }

    private static void AddIfForThisVersion(List<Row> running, Row row)
    {
        if (!EventAnnouncements.IsExcluded(row))
            running.Add(row);
    }

    /// <summary>Exactly one tournament may run for this version. With any other number there is none.</summary>
    private static void OnRead(List<Row> running)
    {
        if (running is not [var row])
            OnNoneFound();
        else if (LeagueTournamentRow.TryRead(row) is { } tournament)
            OnFound(tournament);
        else
            Log.Warn(
                $"{TournamentTables.Leagues}: {row.Text("Id")} does not begin, for its numbers cannot be read. "
                    + EventAnnouncements.WhatIdsAre
            );
    }

    private static void OnNoneFound()
    {
        if (UnansweredLeagueEntry.Find() is { } unanswered)
            unanswered.AskAgain();
        else
            LeagueManager.Instance.ResetCurrentTournament();
    }

    private static void OnFound(LeagueTournamentRow tournament)
    {
        Announced = tournament;
        // Nothing can be said about a tournament without an end.
        if (!EventTime.TryRead(tournament.EndDate, out _))
            return;

        if (UnansweredLeagueEntry.Find() is { } unanswered)
            unanswered.AskAgain();
        else if (LeagueAdmission.CanTakePart(tournament))
            Enter(tournament);
        else
            LeagueManager.Instance.ResetCurrentTournament();
    }

    /// <summary>Makes this the player's tournament, and asks whether they have a place in it already.</summary>
    private static void Enter(LeagueTournamentRow tournament)
    {
        SettledLeagueTournament.NoteNewTournament();
        ChosenLeagueTournament.Choose(tournament.Kind, tournament.Id);
        ForgetPointsOfOthers(tournament);
        LeaguePlaceLookup.LookUp(tournament);
    }

    /// <summary>What the player has won for getting into other tournaments does not count for this one.</summary>
    private static void ForgetPointsOfOthers(LeagueTournamentRow tournament)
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
