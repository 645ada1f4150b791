using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament over five or ten levels of its own. It is announced, entered on the map, played and paid; then the
/// same levels return a few times in a harder form, each after a wait. This file begins it, and goes on with it
/// after a new start of the game.
/// </summary>
public sealed partial class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    /// <summary>Settings key behind <see cref="StoredId"/>.</summary>
    private const string IdKey = "LevelTournamentId";

    /// <summary>
    /// The tournament that the player takes part in, or whose harder levels they wait for. If there is none, its <see
    /// cref="LevelTournament.Exists"/> is false.
    /// </summary>
    public LevelTournament CurrentTournament { get; private set; } = new();

    /// <summary>The levels can be played now. False while the player waits for their harder form.</summary>
    public bool AreLevelsOpen => CurrentTournament.Exists && !StoredTournamentRepeat.IsStored;

    public TournamentLevelPlan Levels { get; } = new();

    private static TimedEvents Events => TimedEvents.Instance;

    internal static bool IsUnlocked =>
        UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeLevelTournaments;

    /// <summary>The Id of the tournament's row in the cloud; 0 before the first one.</summary>
    internal static int StoredId
    {
        get => Settings.GetText(IdKey).ToIntOrDefault(0);
        private set => Settings.SetText(IdKey, value.ToString(CultureInfo.InvariantCulture));
    }

    // ---- Who hears of it ----

    /// <summary>
    /// Tells the kind of tournament, and whether it runs (it has begun, its levels have returned, or the game was
    /// started again) or its time is over.
    /// </summary>
    public static event Action<TimedEventKind, bool>? OnRunningChanged;

    internal static void AnnounceStart(TimedEventKind type) => Listeners.Call(OnRunningChanged, type, true);

    internal static void AnnounceEnd(TimedEventKind type) => Listeners.Call(OnRunningChanged, type, false);

    // ---- A new one ----

    /// <summary>
    /// The cloud has a tournament that runs now. The player takes part from now on, if they have come far enough and
    /// there is time enough.
    /// </summary>
    public void StartLevelTournament(LevelTournamentRow row)
    {
        var left = DateText.Read(row.EndDate) - Clock.UtcNow;
        if (!IsUnlocked || left < EventTime.MinTimeLeft)
            return;
        if (row.ChooseKind() is not { } kind)
        {
            Log.Warn($"Tournament {row.Id} is of the kind \"{row.EventType}\"");
            return;
        }

        Reset();
        StoredId = row.Id;
        var tournament = CreateTournament(row, kind);
        OpenLevels(tournament, left);
        LevelTournamentCounts.CountPlayer(row.Id);
        AnnounceStart(kind);
        LevelTournamentReports.ReportStartOnce(tournament);
    }

    private LevelTournament CreateTournament(LevelTournamentRow row, TimedEventKind kind) =>
        new()
        {
            Kind = kind,
            LevelSetId = Levels.Choose(kind),
            StartTime = row.StartDate,
            EndTime = row.EndDate,
            RewardText = row.Rewards,
        };

    /// <summary>
    /// Stores a tournament, and lets its levels be played: for the first time, or in their harder form.
    /// </summary>
    internal void OpenLevels(LevelTournament tournament, TimeSpan left)
    {
        StoredLevelTournament.Store(tournament, left);
        MakeCurrent(tournament, left);
        PlayerCounters.CountStartedEvent($"{tournament.Kind}_Tournament");
    }

    /// <summary>
    /// Makes this the current tournament, and lets its time run: also while the player waits for its harder levels, and
    /// after a new start of the game. What is stored stays as it is.
    /// </summary>
    internal void MakeCurrent(LevelTournament tournament, TimeSpan left)
    {
        CurrentTournament = tournament;
        Levels.UseSet(tournament.LevelSetId, tournament.Kind);
        Events.Activate(tournament.Kind);
        LevelTournamentClock.Instance.StartTimer(left);
    }

    // ---- A new start of the game ----

    /// <summary>Goes on with the stored tournament, or with the wait for its harder levels.</summary>
    public void ResumeTournament()
    {
        if (!IsUnlocked)
            return;
        var wereLevelsOpen = StoredLevelTournament.PlayableUntil.Length > 0;
        if (StoredTournamentRepeat.IsStored)
            LevelTournamentRepeat.StartOrResumeWait();
        else if (wereLevelsOpen && StoredLevelTournament.Read() is { Exists: true } stored)
            ResumeLevels(stored);
    }

    /// <summary>The levels could be played when the game was closed. Their time may be over by now.</summary>
    private void ResumeLevels(LevelTournament stored)
    {
        // Comes first: IsRewardOwed and End look at the current tournament.
        CurrentTournament = stored;
        var left = LevelTournamentEnd.ReadAndCorrectTimeLeft();
        // A player who has won the last level still gets the treasure after the time.
        var goesOn = left > TimeSpan.Zero || IsRewardOwed;
        if (!goesOn)
        {
            End();
            return;
        }

        Levels.Order.Read();
        MakeCurrent(stored, left);
        LevelTournamentReports.ReportStartOnce(stored);
        AnnounceStart(stored.Kind);
    }
}
