using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out which tournament of the leagues runs, whether the player is in it already, and if not, whether they can
/// still get in.
/// </summary>
public sealed partial class CloudGateway
{
    internal const string LeagueTable = "PL_Tournaments";

    /// <summary>
    /// A player with fewer new levels ahead can't get into the tournament for blasts: only new levels bring points
    /// there.
    /// </summary>
    private const int LevelsForBlasts = 20;

    private static readonly LeagueTournamentType[] LeagueKinds =
    [
        LeagueTournamentType.Blast,
        LeagueTournamentType.Star,
    ];

    /// <summary>Columns of a tournament's row that have to be numbers.</summary>
    private static readonly string[] LeagueNumbers =
    [
        nameof(LeagueTournamentRow.MinimumScore), nameof(LeagueTournamentRow.UserCount), nameof(LeagueTournamentRow.UserLimit),
        nameof(LeagueTournamentRow.SloatLimit), .. Enumerable.Range(1, 5).Select(league => $"League{league}UserCount"),
    ];

    /// <summary>The row of the tournament that was running when somebody last looked.</summary>
    public LeagueTournamentRow LeagueRow { get; private set; } = new();

    /// <summary>The tournament in which the player has a place, or can get one.</summary>
    public string LeagueTournamentId { get; private set; } = "";

    /// <summary>"Blast" or "Star".</summary>
    public string LeagueTournamentName { get; private set; } = "";

    // ---- Which tournament runs ----

    public void LookForLeagueTournaments()
    {
        if (MayLookForEvents())
            ScanLeagueTournaments(null);
    }

    /// <summary>Exactly one tournament may run for this version. With any other number there is none.</summary>
    /// <param name="lastKeyEvaluated">Where the table's next page begins; null for the first one.</param>
    public void ScanLeagueTournaments(Row? lastKeyEvaluated)
    {
        LeagueRow = new LeagueTournamentRow();
        var running = RunningNow();
        Online.Ask(
            $"read {LeagueTable}",
            services => services.Tables.Scan(LeagueTable, lastKeyEvaluated, running),
            IfSamePlayer<Answer<Page>>(answer =>
            {
                missesEvents |= !answer.IsDone;
                if (answer.Value is not { } page)
                {
                    Log.Info($"{LeagueTable}: {answer.Outcome}");
                    return;
                }

                if (page.Rows.Where(one => !IsExcluded(one)).ToArray() is not [var row])
                {
                    if (!TakeUpLostPlace())
                        LeagueManager.Instance.ResetCurrentTournament();
                }
                else if (!TryFillTournament(row, LeagueRow))
                    Log.Warn(
                        $"{LeagueTable}: {row.Text("Id")} does not begin, for its numbers cannot be read. {WhatIdsAre}"
                    );
                else if (page.Next is { } next)
                    ScanLeagueTournaments(next);
                else
                    OnLeagueTournamentRead();
            })
        );
    }

    /// <returns>False when a column that has to be a number is none: then nothing can be said about the
    /// tournament.</returns>
    public bool TryFillTournament(Row row, LeagueTournamentRow details)
    {
        if (row.Number("Id") == 0 || LeagueNumbers.Any(IsNoNumber))
            return false;
        RowMapper.Fill(details, row);
        return true;

        bool IsNoNumber(string name) =>
            row.TryGetValue(name, out var value)
            && !int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);
    }

    // ---- Can the player take part? ----

    public void OnLeagueTournamentRead()
    {
        // Nothing can be said about a tournament without an end.
        if (!TryReadTime(LeagueRow.EndDate, out _))
            return;
        if (TakeUpLostPlace())
            return;
        var kind = LeagueRow.TournamentName switch
        {
            nameof(LeagueTournamentType.Blast) => LeagueTournamentType.Blast,
            nameof(LeagueTournamentType.Star) => LeagueTournamentType.Star,
            _ => LeagueTournamentType.None,
        };
        var entered = Settings.GetText(LeagueManager.EntryKey(LeagueRow.TournamentName), "0");
        // Whoever was getting in may have a place already: the game was closed before the answer.
        var isShut = entered != LeagueRow.Id && (TakesNobody || IsClosing);
        if (kind == LeagueTournamentType.None || LeagueManager.IsSettled(LeagueRow.Id) || isShut)
        {
            LeagueManager.Instance.ResetCurrentTournament();
            return;
        }

        LeagueManager.NoteNewTournament();
        (LeagueTournamentId, LeagueTournamentName) = (LeagueRow.Id, LeagueRow.TournamentName);
        var isEarlierOneStored = entered != "0" && entered != LeagueRow.Id;
        if (isEarlierOneStored)
            LeagueManager.Of(kind)!.ResetTournament();
        // Neither the points nor the news of the other kind count for this one.
        else if (WasGettingIntoAnother)
            LeagueManager.Instance.ResetCurrentTournament();

        LookUpLeaguePlace(UserProfile.PlayerId, LeagueTournamentId, LeagueTournamentName);
    }

    private bool TakesNobody =>
        LeagueRow.UserCount >= LeagueRow.UserLimit
        || (
            LeagueRow.TournamentName == nameof(LeagueTournamentType.Blast)
            && UserProfile.LastUnlockedLevel > UserProfile.TotalLevels - LevelsForBlasts
        );

    private bool IsClosing => (TimeOf(LeagueRow.EndDate) - Now).TotalSeconds <= LeagueManager.MinimumEntryTime;

    private bool WasGettingIntoAnother =>
        Array.Exists(LeagueKinds, kind =>
            Settings.GetText(LeagueManager.EntryKey(kind.ToString()), "0") is var id && id != "0" && id != LeagueRow.Id
        );

    /// <summary>
    /// The player had won enough to get into a tournament that no longer runs, and may have a place there that this
    /// device has never heard of. Asks for it. If there is none, that tournament is forgotten, and the next one looked
    /// for.
    /// </summary>
    /// <returns>Whether there is such a tournament.</returns>
    private bool TakeUpLostPlace()
    {
        var league = LeagueManager.Instance;
        foreach (var kind in LeagueKinds)
        {
            var id = Settings.GetText(LeagueManager.EntryKey(kind.ToString()), "0").ToIntOrDefault(0);
            var isEarlierOne = id != 0 && id != LeagueRow.Id.ToIntOrDefault(0);
            if (!isEarlierOne || !league.HasEarnedPlace(league.MinimumEntryScore))
                continue;
            LeagueManager.Of(kind)!.NotePlace(id, league.EntryScore);
            UpdateLeagueTournament();
            return true;
        }

        return false;
    }

    // ---- Has the player a place? ----

    public void LookUpLeaguePlace(string playerId, string tournamentId, string tournamentName)
    {
        if (WaitsForUser(() => LookUpLeaguePlace(playerId, tournamentId, tournamentName)))
            return;
        if (
            playerId.Length == 0
            && WaitsForId(() => LookUpLeaguePlace(UserProfile.PlayerId, tournamentId, tournamentName))
        )
            return;
        var key = new Row { ["Unique_Id"] = playerId, ["Tournament_Id"] = tournamentId };
        Online.Ask(
            "look up the player's place",
            services => services.Tables.Load(LeagueSlotTable, key),
            IfSamePlayer<Answer<Row?>>(answer =>
            {
                missesEvents |= !answer.IsDone;
                if (!answer.IsDone)
                    WriteLog(nameof(LookUpLeaguePlace), $": {answer.Outcome}");
                else
                    OnLeaguePlaceRead(
                        answer.Value is { } row ? RowMapper.FromRow<LeaguePlaceRow>(row) : null,
                        tournamentId,
                        tournamentName
                    );
            })
        );
    }

    /// <param name="place">The player's place; null for a player who has none, and may get in.</param>
    /// <param name="tournamentId">The tournament.</param>
    /// <param name="tournamentName">"Blast" or "Star".</param>
    public void OnLeaguePlaceRead(LeaguePlaceRow? place, string tournamentId, string tournamentName)
    {
        if (place is null)
            OfferEntry(tournamentId, tournamentName);
        else
            ResumePlace(place, tournamentName);
    }

    private void OfferEntry(string tournamentId, string tournamentName)
    {
        var league = LeagueManager.Instance;
        var isBlast = tournamentName == nameof(LeagueTournamentType.Blast);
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
        if (isBlast)
            league.StartBlastEntry(LeagueRow);
        else
            league.StartStarEntry(LeagueRow);
    }

    private void ResumePlace(LeaguePlaceRow place, string tournamentName)
    {
        var league = LeagueManager.Instance;
        var end = EndOf(LeagueRow, place);
        if (place.TournamentName != tournamentName || TimeOf(end) <= Now)
            return;
        if (tournamentName == nameof(LeagueTournamentType.Blast))
            league.TakeBlastRules(LeagueRow);
        else
            league.TakeStarRules(LeagueRow);
        var tournament = ControllerOf(tournamentName)!;
        var id = place.Tournament_Id.ToIntOrDefault(0);
        tournament.NotePlace(id, league.EntryScore);
        tournament.SetPlace(id, place.SlotNo, place.StartTime, end, place.Score, place.isClaim, place.ClaimedBy);
        tournament.JoinOrResume();
    }
}
