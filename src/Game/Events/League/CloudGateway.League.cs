using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out which tournament of the leagues runs, whether the player has a place in it already, and if not, whether
/// they can still get one.
/// </summary>
public sealed partial class CloudGateway
{
    internal const string LeagueTable = "PL_Tournaments";

    /// <summary>
    /// A player with fewer new levels ahead can't get into the tournament for blasts: only new levels bring points
    /// there.
    /// </summary>
    private const int LevelsForBlasts = 20;

    /// <summary>The tournament that ran at the last look. Without one, its id is 0.</summary>
    public LeagueTournamentRow LeagueRow { get; private set; } = new();

    /// <summary>The tournament in which the player has a place, or can get one; 0 before one is found.</summary>
    public int LeagueTournamentId { get; private set; }

    /// <summary>What brings points in that tournament.</summary>
    public LeagueTournamentType LeagueTournamentKind { get; private set; } = LeagueTournamentType.None;

    private static LeagueManager Leagues => LeagueManager.Instance;

    // ---- Going on with a place ----

    /// <summary>
    /// Goes on with the place that the player has. If they have none and are not getting into a tournament either,
    /// looks for one.
    /// </summary>
    private void UpdateLeagueTournament()
    {
        // A player who is too late hears of it when the tournament is looked for again.
        if (Leagues.Entry.AwaitsCloud || LeagueEntryClock.Instance.IsTimeOver)
            Leagues.Entry.Close();
        if (TryResume(StarTournamentController.Instance) || TryResume(BlastTournamentController.Instance))
            return;
        if (!Leagues.Entry.IsOpen)
            LookForLeagueTournaments();
    }

    /// <returns>False if the player has no place there.</returns>
    private bool TryResume<T>(LeagueTournament<T> tournament)
        where T : Component, new()
    {
        var id = tournament.TakeUpPlace();
        if (id == 0)
            return false;
        Leagues.SetCurrentTournament(tournament.Kind);
        (LeagueTournamentId, LeagueTournamentKind) = (id, tournament.Kind);
        tournament.JoinOrResume();
        return true;
    }

    /// <summary>Once on each device: an older way of counting in the leagues left its state behind.</summary>
    private static void ResetLeaguesOnce()
    {
        const string doneKey = "LeaguePrefsResetManually";
        if (Settings.GetInt(doneKey) != 0)
            return;
        StarTournamentController.Instance.ForgetPlace();
        BlastTournamentController.Instance.ForgetPlace();
        Leagues.ResetCurrentTournament();
        Settings.SetInt(doneKey, 1);
    }

    // ---- Which tournament runs ----

    public void LookForLeagueTournaments()
    {
        if (!RequireCloudForEvents())
            return;
        LeagueRow = new LeagueTournamentRow();
        ReadEvents<Row>(LeagueTable, AddLeagueTournament, OnLeagueTournamentsRead);
    }

    private static void AddLeagueTournament(List<Row> running, Row row)
    {
        if (!IsExcluded(row))
            running.Add(row);
    }

    /// <summary>Exactly one tournament may run for this version. With any other number there is none.</summary>
    private void OnLeagueTournamentsRead(List<Row> running)
    {
        if (running is not [var row])
        {
            if (!TryGetEarnedPlace())
                Leagues.ResetCurrentTournament();
        }
        else if (LeagueTournamentRow.TryRead(row) is { } tournament)
        {
            LeagueRow = tournament;
            OnLeagueTournamentFound(tournament);
        }
        else
            Log.Warn($"{LeagueTable}: {row.Text("Id")} does not begin, for its numbers cannot be read. {WhatIdsAre}");
    }

    private void OnLeagueTournamentFound(LeagueTournamentRow tournament)
    {
        // Nothing can be said about a tournament without an end.
        if (!TryReadTime(tournament.EndDate, out _))
            return;
        if (TryGetEarnedPlace())
            return;
        if (!CanTakePart(tournament))
        {
            Leagues.ResetCurrentTournament();
            return;
        }

        StoredLeagueResult.NoteNewTournament();
        (LeagueTournamentId, LeagueTournamentKind) = (tournament.Id, tournament.Kind);
        ForgetOtherTournaments(tournament);
        LookUpLeaguePlace(tournament);
    }

    /// <summary>
    /// The player had won enough to get into a tournament that no longer runs, and may have a place there that this
    /// device has never heard of. Asks for it. If there is none, that tournament is forgotten, and the next one looked
    /// for.
    /// </summary>
    /// <returns>Whether there is such a tournament.</returns>
    private bool TryGetEarnedPlace()
    {
        if (!Leagues.Entry.HasEnoughPoints)
            return false;
        foreach (var kind in LeagueManager.Kinds)
        {
            var id = LeagueEntry.TournamentIdOf(kind);
            if (id == 0 || id == LeagueRow.Id)
                continue;
            LeagueManager.Of(kind)!.ExpectPlace(id, Leagues.Entry.Score);
            UpdateLeagueTournament();
            return true;
        }

        return false;
    }

    // ---- Can the player take part? ----

    private static bool CanTakePart(LeagueTournamentRow tournament)
    {
        if (tournament.Kind == LeagueTournamentType.None || StoredLeagueResult.IsSettled(tournament.Id))
            return false;
        // The game may have been closed before the player heard of their place: it is asked for, however late it is.
        var wasGettingIn = LeagueEntry.TournamentIdOf(tournament.Kind) == tournament.Id;
        return wasGettingIn || (HasRoom(tournament) && !IsClosing(tournament));
    }

    private static bool HasRoom(LeagueTournamentRow tournament)
    {
        if (tournament.Players >= tournament.PlayerLimit)
            return false;
        var newLevels = UserProfile.TotalLevels - UserProfile.LastUnlockedLevel;
        return tournament.Kind != LeagueTournamentType.Blast || newLevels >= LevelsForBlasts;
    }

    private static bool IsClosing(LeagueTournamentRow tournament) => TimeOf(tournament.EndDate) - Now <= ShortestEvent;

    /// <summary>What the player has won for getting into other tournaments does not count for this one.</summary>
    private static void ForgetOtherTournaments(LeagueTournamentRow tournament)
    {
        var others = Array.FindAll(LeagueManager.Kinds, kind =>
            LeagueEntry.TournamentIdOf(kind) is not 0 and var id && id != tournament.Id
        );
        if (others.Contains(tournament.Kind))
            LeagueManager.Of(tournament.Kind)!.ResetTournament();
        else if (others.Length > 0)
            Leagues.ResetCurrentTournament();
    }

    // ---- Has the player a place? ----

    private void LookUpLeaguePlace(LeagueTournamentRow tournament)
    {
        if (WaitsForUser(() => LookUpLeaguePlace(tournament)) || WaitsForId(() => LookUpLeaguePlace(tournament)))
            return;
        var key = SlotKeyOf(tournament.Id);
        Online.Ask(
            "look up the player's place",
            services => services.Tables.Load(LeagueSlotTable, key),
            IfSamePlayer<Answer<Row?>>(answer =>
            {
                if (!answer.IsDone)
                {
                    isEventLookDue = true;
                    WriteLog(nameof(LookUpLeaguePlace), $": {answer.Outcome}");
                }
                else if (answer.Value is { } row)
                    ResumeLeaguePlace(tournament, RowMapper.FromRow<LeaguePlaceRow>(row));
                else
                    OfferLeagueEntry(tournament);
            })
        );
    }

    private static void OfferLeagueEntry(LeagueTournamentRow tournament)
    {
        if (!HasRoom(tournament))
            Leagues.ResetCurrentTournament();
        else if (IsClosing(tournament) && Leagues.Entry.Score < tournament.MinimumScore)
            Leagues.Entry.Refuse(tournament.Kind);
        else
            Leagues.Entry.Open(tournament);
    }

    private static void ResumeLeaguePlace(LeagueTournamentRow tournament, LeaguePlaceRow place)
    {
        var end = EndOf(tournament, place);
        if (place.TournamentName != tournament.TournamentName || TimeOf(end) <= Now)
            return;
        Leagues.TakeRules(tournament);
        LeagueManager.StoreKind(tournament.Kind);
        var controller = LeagueManager.Of(tournament.Kind)!;
        controller.ExpectPlace(place.TournamentNumber, Leagues.Entry.Score);
        controller.SetPlace(place, end);
        controller.JoinOrResume();
    }
}
