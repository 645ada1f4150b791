using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud whether a tournament over five or ten levels runs, and counts who plays and wins it.
/// </summary>
public sealed partial class CloudGateway
{
    internal const string LevelTournamentTable = "PL_LevelTournament";

    /// <summary>
    /// Settings key: how often the player has tried levels of the tournament again. Nothing in this edition counts
    /// that.
    /// </summary>
    private const string RetriesKey = "TournamentRetries";

    /// <summary>
    /// Settings key: the Id of the tournament that the player has finished. While its row runs on, it does not begin
    /// again.
    /// </summary>
    public const string FinishedLevelTournamentKey = "LevelTournamentFinishedId";

    /// <summary>If no tournament runs, clears away what is left of the last one, and looks for the next.</summary>
    public void LookForLevelTournaments()
    {
        if (!RequireCloudForEvents() || TournamentManager.Instance.IsLevelTournamentRunning())
            return;
        var timeLeft = TimeOf(StoredLevelTournament.PlayableUntil) - Now;
        var mayStillBePlayed = timeLeft > TimeSpan.Zero && timeLeft <= EventEnd.Longest;
        if (mayStillBePlayed)
            return;
        LevelTournamentManager.Instance.ClearLast();
        ReadEvents<LevelTournamentRow>(LevelTournamentTable, AddLevelTournament, BeginLevelTournament);
    }

    private static void AddLevelTournament(List<LevelTournamentRow> running, Row row)
    {
        var id = row.Number("Id");
        if (id == 0)
            Log.Warn($"{LevelTournamentTable}: {row.GetValueOrDefault("Id")} does not begin. {WhatIdsAre}");
        else if (id != Settings.GetInt(FinishedLevelTournamentKey, -1))
            Gather(running, row);
    }

    private static void BeginLevelTournament(List<LevelTournamentRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is [var row])
            LevelTournamentManager.Instance.StartLevelTournament(row);
    }

    // ---- Counters ----

    public void CountLevelTournamentPlayer(int eventId) => CountInEvent(LevelTournamentTable, eventId, "TotalUsers");

    public void CountLevelTournamentTap(string eventId) =>
        CountInEvent(LevelTournamentTable, eventId.ToIntOrDefault(0), "TournamentButtonClick");

    /// <summary>
    /// Tells that the player has won the tournament. Until that has arrived, it is sent again at each look for events,
    /// and no new tournament begins.
    /// </summary>
    public void ReportWonLevelTournament(string eventId, bool shouldLookForNext) =>
        CountInEvent(LevelTournamentTable, eventId.ToIntOrDefault(0), "Total_Completed", () =>
        {
            LevelTournamentManager.NoteWinReported();
            SendRetries();
            AddToTotalRetries();
            if (shouldLookForNext)
                LookForLevelTournaments();
        });

    /// <summary>The player has begun an event.</summary>
    /// <param name="counter">The counter's name, such as "Level_5_Tournament" or "Gift_Tournament".</param>
    public void CountBegunEvent(string counter) => CountForPlayer(Change.Add(counter));

    public void SendRetries() => CountForPlayer(Change.Set("Level_5_Tournament_Retries", Settings.GetInt(RetriesKey)));

    public void AddToTotalRetries() =>
        CountForPlayer(Change.Add("Level_5_Tournament_Total_Retries", Settings.GetInt(RetriesKey)), () =>
            Settings.SetInt(RetriesKey, 0)
        );

    /// <summary>
    /// Counts in the player's own row. A player without an Id has none yet, and a row made of a counter alone would
    /// pass for their progress.
    /// </summary>
    private void CountForPlayer(Change change, Action? done = null)
    {
        if (IsCloudAvailable && UserProfile.PlayerId.Length > 0)
            UpdateRow(change.Name, "PL_UserProfile", PlayerKey, [change], done);
    }
}
