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
        if (EventTime.IsStillRunning(StoredLevelTournament.PlayableUntil))
            return;
        LevelTournamentManager.Instance.Reset();
        EventAnnouncements.Read<LevelTournamentRow>(Table, AddIfNew, Start);
    }

    private static void AddIfNew(List<LevelTournamentRow> running, Row row)
    {
        var id = row.Number("Id");
        if (id == 0)
            Log.Warn($"{Table}: {row.GetValueOrDefault("Id")} does not begin. {EventAnnouncements.WhatIdsAre}");
        else if (id != Settings.GetInt(FinishedKey, -1))
            EventAnnouncements.AddIfReadable(running, row);
    }

    private static void Start(List<LevelTournamentRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is [var row])
            LevelTournamentManager.Instance.StartLevelTournament(row);
    }
}
