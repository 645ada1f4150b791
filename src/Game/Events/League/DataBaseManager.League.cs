using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The tournament that counts in the leagues: its running row, and whether the player is in it already.</summary>
public sealed partial class DataBaseManager
{
    internal const string LeagueTable = "PL_Tournaments";
    private const string LeagueSlotTable = "PL_Tournamentslot";

    /// <summary>The tournament for blasts is not for those who have nearly all levels behind them.</summary>
    private const int LevelsForBlasts = 20;

    private static readonly string[] LeagueNumbers =
    [
        nameof(LeaderBoardTournamentDetails.MinimumScore), nameof(LeaderBoardTournamentDetails.UserCount), nameof(LeaderBoardTournamentDetails.UserLimit),
        nameof(LeaderBoardTournamentDetails.SloatLimit), .. Enumerable.Range(1, 5).Select(league => $"League{league}UserCount"),
    ];

    /// <summary>The row read last; the league goes by it until the next look.</summary>
    public LeaderBoardTournamentDetails LBTD = new();

    /// <summary>The tournament that the player's place belongs to.</summary>
    public string currentTournamentID = "", currentTournamentName = "";

    public void GetLeaderBoardTournamentDetails()
    {
        if (MayLookForEvents()) GetLeaderBoardTournamentDetailsHelper(null);
    }

    /// <summary>Exactly one tournament may run for this version; with any other number the league has none.</summary>
    public void GetLeaderBoardTournamentDetailsHelper(Row? lastKeyEvaluated)
    {
        LBTD = new LeaderBoardTournamentDetails();
        var running = RunningNow();
        Online.Ask($"read {LeagueTable}", services => services.Tables.Scan(LeagueTable, lastKeyEvaluated, running), IfSamePlayer<Answer<Page>>(answer =>
        {
            missesEvents |= !answer.IsDone;
            if (answer.Value is not { } page) Log.Info($"EXE 13345 {answer.Outcome}");
            else if (page.Rows.Where(one => !IsExcluded(one)).ToArray() is not [var row])
            {
                if (!TakeUpLostPlace()) LeagueManager.Instance.ResetCurrentTournamentDetails();
            }
            else if (!FillTournamentData(row, LBTD)) Log.Warn($"{LeagueTable}: {row.Text("Id")} does not begin, for its numbers cannot be read. {WhatIdsAre}");
            else if (page.Next is { } next) GetLeaderBoardTournamentDetailsHelper(next);
            else initTournamentsAfterDataFatched();
        }));
    }

    /// <returns>False when a number is none: then nothing can be said about the tournament.</returns>
    public bool FillTournamentData(Row row, LeaderBoardTournamentDetails details)
    {
        if (row.Number("Id") == 0 || LeagueNumbers.Any(name => row.TryGetValue(name, out var value) && !int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _))) return false;
        RowMapper.Fill(details, row);
        return true;
    }

    public void initTournamentsAfterDataFatched()
    {
        // Nothing can be said about a tournament without an end.
        if (!TryReadTime(LBTD.EndDate, out _)) return;
        if (TakeUpLostPlace()) return;
        var kind = LBTD.TournamentName switch
        {
            nameof(LeaderBoardTournaments.Blast) => LeaderBoardTournaments.Blast,
            nameof(LeaderBoardTournaments.Star) => LeaderBoardTournaments.Star,
            _ => LeaderBoardTournaments.None,
        };
        var known = Settings.GetText(LeagueManager.EntryKey(LBTD.TournamentName), "0");
        // Whoever was getting in may have a place already: the game was closed before the answer.
        if (kind == LeaderBoardTournaments.None || LeagueManager.IsSettled(LBTD.Id) || (known != LBTD.Id && (TakesNobody || IsClosing)))
        {
            LeagueManager.Instance.ResetCurrentTournamentDetails();
            return;
        }

        LeagueManager.IsPrizeTaken = false;
        (currentTournamentID, currentTournamentName) = (LBTD.Id, LBTD.TournamentName);
        if (known != "0" && known != LBTD.Id) LeagueManager.Of(kind)!.ResetTournamentData();
        // Neither the points nor the news of the other kind count for this one.
        else if (WasAskedIntoAnother) LeagueManager.Instance.ResetCurrentTournamentDetails();

        CheckForLeaderBoardTournamentSlotDetailsHelper(UserProfile.uniqueId, currentTournamentID, currentTournamentName);
    }

    private bool TakesNobody => LBTD.UserCount >= LBTD.UserLimit
        || (LBTD.TournamentName == nameof(LeaderBoardTournaments.Blast) && UserProfile.LastUnlokedLevel > UserProfile.TotalLevels - LevelsForBlasts);

    private bool IsClosing => (TimeOf(LBTD.EndDate) - Now).TotalSeconds <= LeagueManager.MinimumTimeFotTournamentEntry;

    /// <summary>
    /// Whoever has won enough to get in may have a place also if the tournament has ended since. One that was never made is forgotten, and
    /// the next tournament looked for.
    /// </summary>
    private bool TakeUpLostPlace()
    {
        var league = LeagueManager.Instance;
        foreach (var kind in (LeaderBoardTournaments[])[LeaderBoardTournaments.Blast, LeaderBoardTournaments.Star])
        {
            var id = Settings.GetText(LeagueManager.EntryKey(kind.ToString()), "0").TryParseInt(0);
            if (id == 0 || id == LBTD.Id.TryParseInt(0) || !league.HasEarnedPlace(league.MinScoreForEntry)) continue;
            LeagueManager.Of(kind)!.NotePlace(id, league.CurrentScoreForTournamentEntry);
            CheckLeagues();
            return true;
        }

        return false;
    }

    private bool WasAskedIntoAnother =>
        Array.Exists((string[])[nameof(LeaderBoardTournaments.Blast), nameof(LeaderBoardTournaments.Star)], name => Settings.GetText(LeagueManager.EntryKey(name), "0") is var id && id != "0" && id != LBTD.Id);

    /// <summary>Does the player have a place?</summary>
    public void CheckForLeaderBoardTournamentSlotDetailsHelper(string uniqueId, string tournamentId, string tournamentName)
    {
        if (WaitsForUser(() => CheckForLeaderBoardTournamentSlotDetailsHelper(uniqueId, tournamentId, tournamentName))) return;
        if (uniqueId.Length == 0 && WaitsForId(() => CheckForLeaderBoardTournamentSlotDetailsHelper(UserProfile.uniqueId, tournamentId, tournamentName))) return;
        var key = new Row { ["Unique_Id"] = uniqueId, ["Tournament_Id"] = tournamentId };
        Online.Ask("look up the player's place", services => services.Tables.Load(LeagueSlotTable, key), IfSamePlayer<Answer<Row?>>(answer =>
        {
            missesEvents |= !answer.IsDone;
            if (!answer.IsDone) DebugLogs(nameof(CheckForLeaderBoardTournamentSlotDetailsHelper), $": {answer.Outcome}");
            else initLeaderBoardTournamentAfterDataFatched(answer.Value is { } row ? RowMapper.FromRow<LeaderBoardTournamentSlotDetails>(row) : null, tournamentId, tournamentName);
        }));
    }

    /// <summary>Who has a place goes on; who has none may earn one.</summary>
    public void initLeaderBoardTournamentAfterDataFatched(LeaderBoardTournamentSlotDetails? slot, string tournamentId, string tournamentName)
    {
        var league = LeagueManager.Instance;
        var isBlast = tournamentName == nameof(LeaderBoardTournaments.Blast);
        if (slot is null)
        {
            if (TakesNobody)
            {
                league.ResetCurrentTournamentDetails();
                return;
            }

            if (IsClosing && !league.HasEarnedPlace(LBTD.MinimumScore))
            {
                league.CloseEntry(isBlast ? LeaderBoardTournaments.Blast : LeaderBoardTournaments.Star);
                return;
            }

            Settings.SetText(LeagueManager.EntryKey(tournamentName), tournamentId);
            if (isBlast) league.StartBlastTournamentEntryCount(LBTD);
            else league.StartStarTournamentEntryCount(LBTD);
            return;
        }

        var end = EndOf(LBTD, slot);
        if (slot.TournamentName != tournamentName || TimeOf(end) <= Now) return;
        if (isBlast) league.SetBlastTournamentPrefs(LBTD);
        else league.SetStarTournamentPrefs(LBTD);
        var tournament = ControllerOf(tournamentName)!;
        tournament.NotePlace(slot.Tournament_Id.TryParseInt(0), league.CurrentScoreForTournamentEntry);
        tournament.SetPlace(slot.Tournament_Id.TryParseInt(0), slot.SlotNo, slot.StartTime, end, slot.Score, slot.isClaim, slot.ClaimedBy);
        tournament.InitTournament();
    }
}
