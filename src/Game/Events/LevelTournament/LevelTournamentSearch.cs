using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud whether a tournament over five or ten levels runs.</summary>
internal static class LevelTournamentSearch
{
    internal const string Table = "PL_LevelTournament";

    /// <summary>
    /// Settings key: the Id of the tournament that the player has finished. While its row runs on, it does not begin
    /// again.
    /// </summary>
    internal const string FinishedKey = "LevelTournamentFinishedId";

    /// <summary>If no tournament runs, clears away what is left of the last one, and looks for the next.</summary>
    internal static void Search()
    {
        if (!EventSearchSchedule.RequireCloudOrRetryLater() || TimedEvents.Instance.IsLevelTournamentRunning())
            return;
        // One that is stored also comes first, even if it has not been resumed.
        if (EventTime.IsStillRunning(StoredLevelTournament.PlayableUntil))
            return;
        LevelTournamentManager.Instance.Reset();
        EventAnnouncements.Read(Table, ReadIfNew, Start);
    }

    /// <returns>Null for a tournament that the player has finished, and for one that can't begin.</returns>
    private static LevelTournamentRow? ReadIfNew(Row row)
    {
        var id = row.Number("Id");
        if (id == 0)
            Log.Warn($"{Table}: {row.GetValueOrDefault("Id")} does not begin. {EventAnnouncements.WhatIdsAre}");
        var isNew = id != 0 && id != Settings.GetInt(FinishedKey, -1);
        return isNew ? EventAnnouncements.ReadEvent<LevelTournamentRow>(row) : null;
    }

    private static void Start(List<LevelTournamentRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is [var row])
            LevelTournamentManager.Instance.StartLevelTournament(row);
    }
}
