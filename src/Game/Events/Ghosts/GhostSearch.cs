using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud whether a tournament of ghosts runs, and has the player join it.</summary>
internal static class GhostSearch
{
    /// <summary>The tournament that runs; null if there is none, or nobody has looked for it.</summary>
    internal static GhostTournamentRow? Found { get; private set; }

    internal static void Search()
    {
        if (!EventSearchSchedule.RequireCloudOrRetryLater())
            return;
        Found = null;
        EventAnnouncements.Read(TournamentTables.Ghosts, ReadIfValid, Start);
    }

    private static GhostTournamentRow? ReadIfValid(Row row)
    {
        var tournament = RowMapper.FromRow<GhostTournamentRow>(row);
        if (tournament.Id != 0)
            return tournament;
        Log.Warn(
            $"{TournamentTables.Ghosts}: {row.Text(GhostTournamentRow.IdColumn)} does not begin. "
                + EventAnnouncements.WhatIdsAre
        );
        return null;
    }

    /// <summary>Several may run; the first one counts.</summary>
    private static void Start(List<GhostTournamentRow> running)
    {
        Found = running.FirstOrDefault();
        if (Found is not { } tournament)
            return;
        var isFull = tournament.Players >= tournament.PlayerLimit;
        var isTooLate = EventTime.LeftUntil(tournament.EndDate) <= EventTime.MinTimeLeft;
        if (isFull || isTooLate)
            return;
        GhostPrizes.Store(tournament);
        GhostTournamentController.Instance.JoinOrResume();
    }
}
