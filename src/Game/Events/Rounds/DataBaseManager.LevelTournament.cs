using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The tournament over five or ten levels of its own: its running row, its counters, and the player's.</summary>
public sealed partial class DataBaseManager
{
    internal const string RoundsTable = "PL_LevelTournament";

    private const string RetriesKey = "TournamentRetries";

    /// <summary>The id of the tournament that the player has finished. While its row runs on, it does not begin again.</summary>
    public const string FinishedRounds = "LevelTournamentFinishedId";

    public List<LevelTournamentDetails> lstLevelTournamentEvents = [];

    /// <summary>Clears a tournament that has ended and looks for the next.</summary>
    public void GetLevelTournamentDetails()
    {
        var tournaments = TournamentManager.Instance;
        if (!MayLookForEvents() || tournaments.CurrentActiveTournaments.Exists(one => one is TournamentTypes.Level_5 or TournamentTypes.Level_10)) return;
        lstLevelTournamentEvents = [];
        var left = TimeOf(Settings.GetText(LevelTournamentManager.StatusKey)) - Now;
        if (left > TimeSpan.Zero && left <= LongestEvent) return;
        UserProfile.instance.DeleteAllProgress_Tournament();
        UserProfile.instance.EndRepeatTournamentEvent();
        LevelTournamentManager.Instance.CurrentTournamentDetails = new LevelTournament();
        ReadEvents(RoundsTable, FillLevelTournamentData, InitTournamentAfterDataFatched);
    }

    public void FillLevelTournamentData(Row row)
    {
        var id = row.Number("Id");
        if (id == 0) Log.Warn($"{RoundsTable}: {row.GetValueOrDefault("Id")} does not begin. {WhatIdsAre}");
        else if (id != Settings.GetInt(FinishedRounds, -1)) Gather(lstLevelTournamentEvents, row);
    }

    public void InitTournamentAfterDataFatched()
    {
        if (lstLevelTournamentEvents is not [var row]) return;
        LevelTournamentManager.StoredId = row.Id.ToString(CultureInfo.InvariantCulture);
        LevelTournamentManager.Instance.StartLevelTournament(row);
    }

    // ---- Counters ----

    public void UpdateLevelTournamentUserCount(int eventId) => CountInEvent(RoundsTable, eventId, "TotalUsers");

    public void UpdateLevelTournamenrtButtonClick(string eventId) => CountInEvent(RoundsTable, eventId.TryParseInt(0), "TournamentButtonClick");

    /// <summary>Until this has arrived, it is sent again at each look for events, and no new tournament begins.</summary>
    public void UpdateLevelTournamentCompleteUser(string eventId, bool doCheckForEvent) =>
        CountInEvent(RoundsTable, eventId.TryParseInt(0), "Total_Completed", () =>
        {
            LevelTournamentManager.IsWinUnreported = false;
            UpdateUserTournamentRetries();
            UpdateUserTournamentTotalRetries();
            if (doCheckForEvent) GetLevelTournamentDetails();
        });

    /// <summary>The player has begun an event.</summary>
    /// <param name="tournamentType">The counter's name, such as "Level_5_Tournament" or "Gift_Tournament".</param>
    public void UpdateUserTournamentCount(string tournamentType) => CountForPlayer(Change.Add(tournamentType));

    public void UpdateUserTournamentRetries() => CountForPlayer(Change.Set("Level_5_Tournament_Retries", Settings.GetInt(RetriesKey)));

    public void UpdateUserTournamentTotalRetries() =>
        CountForPlayer(Change.Add("Level_5_Tournament_Total_Retries", Settings.GetInt(RetriesKey)), () => Settings.SetInt(RetriesKey, 0));

    /// <summary>In the player's own row, once it is there: one made of a counter alone would pass for their progress.</summary>
    private void CountForPlayer(Change change, Action? done = null)
    {
        if (MayAsk && UserProfile.uniqueId.Length > 0) Count(change.Name, "PL_UserProfile", PlayerKey, [change], done);
    }
}
