using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The tournament that counts in the leagues: its running row, and whether the player is in it already.</summary>
public sealed partial class CloudGateway
{
    internal const string LeagueTable = "PL_Tournaments";
    private const string LeagueSlotTable = "PL_Tournamentslot";

    /// <summary>The tournament for blasts is not for those who have nearly all levels behind them.</summary>
    private const int LevelsForBlasts = 20;

    private static readonly string[] LeagueNumbers =
    [
        nameof(LeagueTournamentRow.MinimumScore), nameof(LeagueTournamentRow.UserCount), nameof(LeagueTournamentRow.UserLimit),
        nameof(LeagueTournamentRow.SloatLimit), .. Enumerable.Range(1, 5).Select(league => $"League{league}UserCount"),
    ];

    /// <summary>The row read last; the league goes by it until the next look.</summary>
    public LeagueTournamentRow LeagueRow { get; private set; } = new();

    /// <summary>The tournament that the player's place belongs to.</summary>
    public string LeagueTournamentId { get; private set; } = "";

    public string LeagueTournamentName { get; private set; } = "";

    public void LookForLeagueTournaments()
    {
        if (MayLookForEvents()) ScanLeagueTournaments(null);
    }

    /// <summary>Exactly one tournament may run for this version; with any other number the league has none.</summary>
    public void ScanLeagueTournaments(Row? lastKeyEvaluated)
    {
        LeagueRow = new LeagueTournamentRow();
        var running = RunningNow();
        Online.Ask($"read {LeagueTable}", services => services.Tables.Scan(LeagueTable, lastKeyEvaluated, running), IfSamePlayer<Answer<Page>>(answer =>
        {
            missesEvents |= !answer.IsDone;
            if (answer.Value is not { } page) Log.Info($"EXE 13345 {answer.Outcome}");
            else if (page.Rows.Where(one => !IsExcluded(one)).ToArray() is not [var row])
            {
                if (!TakeUpLostPlace()) LeagueManager.Instance.ResetCurrentTournament();
            }
            else if (!TryFillTournament(row, LeagueRow)) Log.Warn($"{LeagueTable}: {row.Text("Id")} does not begin, for its numbers cannot be read. {WhatIdsAre}");
            else if (page.Next is { } next) ScanLeagueTournaments(next);
            else OnLeagueTournamentRead();
        }));
    }

    /// <returns>False when a number is none: then nothing can be said about the tournament.</returns>
    public bool TryFillTournament(Row row, LeagueTournamentRow details)
    {
        if (row.Number("Id") == 0 || LeagueNumbers.Any(name => row.TryGetValue(name, out var value) && !int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _))) return false;
        RowMapper.Fill(details, row);
        return true;
    }

    public void OnLeagueTournamentRead()
    {
        // Nothing can be said about a tournament without an end.
        if (!TryReadTime(LeagueRow.EndDate, out _)) return;
        if (TakeUpLostPlace()) return;
        var kind = LeagueRow.TournamentName switch
        {
            nameof(LeagueTournamentType.Blast) => LeagueTournamentType.Blast,
            nameof(LeagueTournamentType.Star) => LeagueTournamentType.Star,
            _ => LeagueTournamentType.None,
        };
        var known = Settings.GetText(LeagueManager.EntryKey(LeagueRow.TournamentName), "0");
        // Whoever was getting in may have a place already: the game was closed before the answer.
        if (kind == LeagueTournamentType.None || LeagueManager.IsSettled(LeagueRow.Id) || (known != LeagueRow.Id && (TakesNobody || IsClosing)))
        {
            LeagueManager.Instance.ResetCurrentTournament();
            return;
        }

        LeagueManager.NoteNewTournament();
        (LeagueTournamentId, LeagueTournamentName) = (LeagueRow.Id, LeagueRow.TournamentName);
        if (known != "0" && known != LeagueRow.Id) LeagueManager.Of(kind)!.ResetTournament();
        // Neither the points nor the news of the other kind count for this one.
        else if (WasAskedIntoAnother) LeagueManager.Instance.ResetCurrentTournament();

        LookUpLeaguePlace(UserProfile.PlayerId, LeagueTournamentId, LeagueTournamentName);
    }

    private bool TakesNobody => LeagueRow.UserCount >= LeagueRow.UserLimit
        || (LeagueRow.TournamentName == nameof(LeagueTournamentType.Blast) && UserProfile.LastUnlockedLevel > UserProfile.TotalLevels - LevelsForBlasts);

    private bool IsClosing => (TimeOf(LeagueRow.EndDate) - Now).TotalSeconds <= LeagueManager.MinimumEntryTime;

    /// <summary>
    /// Whoever has won enough to get in may have a place also if the tournament has ended since. One that was never made is forgotten, and
    /// the next tournament looked for.
    /// </summary>
    private bool TakeUpLostPlace()
    {
        var league = LeagueManager.Instance;
        foreach (var kind in (LeagueTournamentType[])[LeagueTournamentType.Blast, LeagueTournamentType.Star])
        {
            var id = Settings.GetText(LeagueManager.EntryKey(kind.ToString()), "0").ToIntOrDefault(0);
            if (id == 0 || id == LeagueRow.Id.ToIntOrDefault(0) || !league.HasEarnedPlace(league.MinimumEntryScore)) continue;
            LeagueManager.Of(kind)!.NotePlace(id, league.EntryScore);
            UpdateLeagueTournament();
            return true;
        }

        return false;
    }

    private bool WasAskedIntoAnother =>
        Array.Exists((string[])[nameof(LeagueTournamentType.Blast), nameof(LeagueTournamentType.Star)], name => Settings.GetText(LeagueManager.EntryKey(name), "0") is var id && id != "0" && id != LeagueRow.Id);

    /// <summary>Does the player have a place?</summary>
    public void LookUpLeaguePlace(string playerId, string tournamentId, string tournamentName)
    {
        if (WaitsForUser(() => LookUpLeaguePlace(playerId, tournamentId, tournamentName))) return;
        if (playerId.Length == 0 && WaitsForId(() => LookUpLeaguePlace(UserProfile.PlayerId, tournamentId, tournamentName))) return;
        var key = new Row { ["Unique_Id"] = playerId, ["Tournament_Id"] = tournamentId };
        Online.Ask("look up the player's place", services => services.Tables.Load(LeagueSlotTable, key), IfSamePlayer<Answer<Row?>>(answer =>
        {
            missesEvents |= !answer.IsDone;
            if (!answer.IsDone) WriteLog(nameof(LookUpLeaguePlace), $": {answer.Outcome}");
            else OnLeaguePlaceRead(answer.Value is { } row ? RowMapper.FromRow<LeaguePlaceRow>(row) : null, tournamentId, tournamentName);
        }));
    }

    /// <summary>Who has a place goes on; who has none may earn one.</summary>
    public void OnLeaguePlaceRead(LeaguePlaceRow? slot, string tournamentId, string tournamentName)
    {
        var league = LeagueManager.Instance;
        var isBlast = tournamentName == nameof(LeagueTournamentType.Blast);
        if (slot is null)
        {
            if (TakesNobody)
            {
                league.ResetCurrentTournament();
                return;
            }

            if (IsClosing && !league.HasEarnedPlace(LeagueRow.MinimumScore))
            {
                league.CloseEntry(isBlast ? LeagueTournamentType.Blast : LeagueTournamentType.Star);
                return;
            }

            Settings.SetText(LeagueManager.EntryKey(tournamentName), tournamentId);
            if (isBlast) league.StartBlastEntry(LeagueRow);
            else league.StartStarEntry(LeagueRow);
            return;
        }

        var end = EndOf(LeagueRow, slot);
        if (slot.TournamentName != tournamentName || TimeOf(end) <= Now) return;
        if (isBlast) league.TakeBlastRules(LeagueRow);
        else league.TakeStarRules(LeagueRow);
        var tournament = ControllerOf(tournamentName)!;
        tournament.NotePlace(slot.Tournament_Id.ToIntOrDefault(0), league.EntryScore);
        tournament.SetPlace(slot.Tournament_Id.ToIntOrDefault(0), slot.SlotNo, slot.StartTime, end, slot.Score, slot.isClaim, slot.ClaimedBy);
        tournament.JoinOrResume();
    }
}
