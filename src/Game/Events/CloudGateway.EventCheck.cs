using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud which events run, and lets those begin for which the player has come far enough. That happens after
/// each synchronisation, and whenever <see cref="CatchUp"/> finds that something is missing.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// So many seconds after the last look, the game looks again. It may stay open for days, in which events begin.
    /// </summary>
    internal const float LongestPause = 2 * 3600;

    /// <summary>With less time left, an event is not worth beginning.</summary>
    internal static readonly TimeSpan ShortestEvent = TimeSpan.FromHours(2);

    /// <summary>Events are to be looked for again: one has ended, or an answer about them has not come.</summary>
    private bool missesEvents;

    /// <summary>When events were looked for last, in seconds since the game was started.</summary>
    private double lookedAt;

    /// <summary>The lowest level after which more events open, as of the last look; 0 before the first one.</summary>
    private int nextOpening;

    /// <summary>
    /// Events have to be looked for: it is not known which ones run, how the player's place in one stands, or what it
    /// has won.
    /// </summary>
    internal bool LacksEvents =>
        !Online.Switches.NoEvents
        && (
            missesEvents
            || HasOpenedEvents
            || Stage.Current.RealTime - lookedAt > LongestPause
            || LeagueManager.Instance.IsEntryDecided
            || StarTournamentController.Instance.AwaitsCloud
            || BlastTournamentController.Instance.AwaitsCloud
            || GhostTournamentController.Instance.AwaitsCloud
        );

    /// <summary>The player has come far enough for events that nobody has looked for yet.</summary>
    internal bool HasOpenedEvents => !Online.Switches.NoEvents && UserProfile.LastUnlockedLevel > nextOpening;

    /// <summary>An event has ended, and the next one may run already.</summary>
    internal void LookForNextEvents()
    {
        missesEvents = true;
        CatchUp.LookSoon();
    }

    /// <summary>For the log: who runs the game may have taken a date for a number.</summary>
    private const string WhatIdsAre = "An event's Id is a whole number from 1 to 2147483647";

    private static DateTime Now => CloudSession.GetUtcNow();

    /// <summary>Looks for each kind of event that the player has come far enough for. None waits for another.</summary>
    public void LookForEvents()
    {
        if (Online.Switches.NoEvents)
            return;
        lookedAt = Stage.Current.RealTime;
        missesEvents = true;
        if (UserProfile.Instance is not { HaveEventsResumed: true })
            return;
        missesEvents = !IsCloudAvailable;
        nextOpening = int.MaxValue;
        var remote = FirebaseController.Instance.Config;
        if (IsOpen(remote.LastLevelBeforeGifts))
            UpdateGiftEvent();
        ResetLeaguesOnce();
        if (IsOpen(remote.LastLevelBeforeLeagues))
            UpdateLeagueTournament();
        if (IsOpen(remote.LastLevelBeforeLevelTournaments))
            UpdateLevelTournament();
        if (IsOpen(remote.LastLevelBeforeTrophies) && !TrophyTournamentManager.HasJoined)
            LookForTrophyTournaments();
        if (GhostTournamentController.Instance.TakeUpPlace() != 0)
            GhostTournamentController.Instance.JoinOrResume();
        else if (UserProfile.AreSeasonsOn && IsOpen(remote.LastLevelBeforeSeasons))
            LookForGhostTournaments();
    }

    private bool IsOpen(int minimumLevel)
    {
        if (UserProfile.LastUnlockedLevel > minimumLevel)
            return true;
        nextOpening = Math.Min(nextOpening, minimumLevel);
        return false;
    }

    private void UpdateGiftEvent()
    {
        var id = LevelGiftEventController.StoredId;
        if (
            id.ToIntOrDefault(0) >= 1
            && LevelGiftEventController.UnreportedCount >= 1
            && !LevelGiftEventController.HasBoxes
        )
            ReportOpenedGifts(id, true);
        else
            LookForGiftEvents();
    }

    /// <summary>Once on each device: an older way of counting in the leagues left its state behind.</summary>
    private static void ResetLeaguesOnce()
    {
        const string doneKey = "LeaguePrefsResetManually";
        if (Settings.GetInt(doneKey) != 0)
            return;
        StarTournamentController.Instance.ForgetPlace();
        BlastTournamentController.Instance.ForgetPlace();
        LeagueManager.Instance.ResetCurrentTournament();
        Settings.SetInt(doneKey, 1);
    }

    private void UpdateLeagueTournament()
    {
        // Whoever is too late hears of it, too: what follows is the same as after a start.
        if (LeagueManager.Instance.IsEntryDecided || LeagueEntryClock.Instance.SecondsToGetIn <= 0)
            LeagueManager.Instance.EndEntry();
        if (StarTournamentController.Instance.TakeUpPlace() is not 0 and var star)
        {
            Resume(LeagueTournamentType.Star, star);
            StarTournamentController.Instance.JoinOrResume();
        }
        else if (BlastTournamentController.Instance.TakeUpPlace() is not 0 and var blast)
        {
            Resume(LeagueTournamentType.Blast, blast);
            BlastTournamentController.Instance.JoinOrResume();
        }
        else if (!LeagueManager.Instance.IsEntryOpen)
            LookForLeagueTournaments();

        void Resume(LeagueTournamentType kind, int id)
        {
            LeagueManager.Instance.SetCurrentTournament(kind);
            LeagueTournamentName = kind.ToString();
            LeagueTournamentId = id.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void UpdateLevelTournament()
    {
        if (LevelTournamentManager.IsWinUnreported)
            ReportWonLevelTournament(LevelTournamentManager.StoredId, true);
        else
            LookForLevelTournaments();
    }

    // ---- What all kinds of events share ----

    /// <summary>A text that is no time counts as long past.</summary>
    private static DateTime TimeOf(string text) => TryReadTime(text, out var time) ? time : DateTime.MinValue;

    /// <summary>Stored times may have another form than those of tables.</summary>
    private static bool TryReadTime(string text, out DateTime time) =>
        DateTime.TryParse(
            text,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out time
        );

    /// <summary>Whether the cloud can be asked now which events run. If not, it is asked later.</summary>
    private bool MayLookForEvents()
    {
        missesEvents |= !IsCloudAvailable;
        return IsCloudAvailable;
    }

    /// <summary>Reads which events of a kind run.</summary>
    /// <param name="table">Where they stand.</param>
    /// <param name="gather">Adds a row to those that count.</param>
    /// <param name="begin">Takes these, once all are there.</param>
    private void ReadEvents<T>(string table, Action<List<T>, Row> gather, Action<List<T>> begin)
    {
        List<T> running = [];
        ReadTable(
            table,
            RunningNow(),
            row => gather(running, row),
            IfSamePlayer<int>(_ => begin(running)),
            _ => missesEvents = true
        );
    }

    /// <summary>Reads a row that runs now into the list, if it is for this version.</summary>
    private static void Gather<T>(List<T> events, Row row)
        where T : NumberedEventRow, new()
    {
        if (IsExcluded(row))
            return;
        var one = RowMapper.FromRow<T>(row);
        // Whoever begins an event keeps its rewards as they are then. A row without any may begin.
        if (
            row.Text("Rewards") is { Length: > 0 } rewards
            && !Array.TrueForAll(rewards.Split(';'), RewardTexts.CanBeRead)
        )
        {
            Log.Warn($"{typeof(T).Name} {one.Id} does not begin until its rewards can be read: \"{rewards}\"");
            return;
        }

        events.Add(one);
    }

    /// <summary>
    /// Counts a player in an event's row. Once the event is long over its row is gone, and there is nothing left to
    /// tell.
    /// </summary>
    private void CountInEvent(string table, int eventId, string counter, Action? done = null)
    {
        if (eventId == 0)
        {
            // There is no event 0. Negative ones exist: they began while the clock stood before 2024.
            done?.Invoke();
            return;
        }

        if (!IsCloudAvailable)
            return;
        var key = new Row { ["Id"] = eventId };
        Online.Ask(
            $"count in {table}",
            services => services.Tables.Update(table, key, [Change.Add(counter)], MustExist(key)),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(counter, $"{table}: {answer.Outcome}");
                // The next event is looked for once the last one has been reported.
                missesEvents |= answer.Outcome == Outcome.Unreachable && done is not null;
                if (this != null && (answer.IsDone || answer.Outcome == Outcome.ConditionFailed))
                    done?.Invoke();
            }
        );
    }
}
