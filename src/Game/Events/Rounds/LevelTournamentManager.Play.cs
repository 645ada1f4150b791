using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes how far the player has come in the tournament over five or ten levels: which level was started and won last,
/// and whether the treasure is owed.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>Settings key: the level that was started last.</summary>
    private const string StartedKey = "Tournament_LevelStarted";

    /// <summary>
    /// Settings key: the level that was won last. If it is another one than was started, the game was closed during a
    /// level.
    /// </summary>
    private const string CompletedKey = "Tournament_LevelCompleted";

    /// <summary>The last level has been won, and its reward has not been paid.</summary>
    public bool IsRewardOwed => CurrentTournament.Exists && IsWon(CurrentTournament);

    private static bool IsWon(LevelTournament tournament) => Settings.GetInt(CompletedKey) >= tournament.TotalLevels;

    // ---- In a level ----

    public static void LevelStarted(StartedLevel level)
    {
        if (IsOurs(level.EventName))
            NoteStartedLevel(level.Level);
    }

    /// <summary>Counts at once, so that nothing is lost if the game is closed during the celebration.</summary>
    public static void LevelWon(WonLevel win)
    {
        if (!IsOurs(win.EventName))
            return;
        NoteWonLevel(win.Level);
        if (Instance.IsRewardOwed)
            HandOverPoints();
    }

    internal static void NoteStartedLevel(int level) => Settings.SetInt(StartedKey, level);

    internal static void NoteWonLevel(int level)
    {
        NoteStartedLevel(level);
        Settings.SetInt(CompletedKey, level);
    }

    /// <summary>
    /// What the five levels have brought for other tournaments counts from now on. The map shows later how it flies
    /// there.
    /// </summary>
    internal static void HandOverPoints()
    {
        LeagueBank.HandOver();
        GhostBank.HandOver();
    }

    private static bool IsOurs(string eventName) =>
        eventName is nameof(TournamentType.Level_5) or nameof(TournamentType.Level_10);

    // ---- On the map ----

    /// <summary>The player enters the tournament: from now on the map shows its levels.</summary>
    public void EnterTournament()
    {
        Events.Enter();
        RoundsProgress.Enter(Events.GetLevelTournamentName(), CurrentTournament.TotalLevels);
        if (WasLevelAbandoned)
            StartFiveOver(lostLevel: Settings.GetInt(StartedKey));
    }

    /// <summary>
    /// Five levels are won in one go. Closing the game during one of them loses it. In the first there is nothing to
    /// lose.
    /// </summary>
    private bool WasLevelAbandoned
    {
        get
        {
            var isFive = CurrentTournament.TournamentType == TournamentType.Level_5;
            var wonLevel = Settings.GetInt(CompletedKey, 1);
            return isFive && Settings.Has(StartedKey) && Settings.GetInt(StartedKey) != wonLevel;
        }
    }

    /// <summary>The player begins again with the first level.</summary>
    private static void StartFiveOver(int lostLevel)
    {
        var map = MapController.Instance;
        if (map == null)
        {
            RoundsProgress.RestartFiveLevels();
            return;
        }

        // The map still shows how far the player had come, and leads the pin back from there.
        map.TournamentWalk.StartOverLater(lostLevel);
        RoundsProgress.DeleteFiveLevels();
    }

    // ---- Forgetting it ----

    /// <summary>
    /// Deletes what the tournament is, how far the player has come, and the points kept for other tournaments.
    /// </summary>
    internal static void DeleteStored()
    {
        StoredLevelTournament.Delete();
        Settings.Delete(TournamentManager.OrderKey);
        Settings.Delete(BadgeKeys);
        DeleteProgress();
    }

    /// <summary>
    /// Forgets which levels have been started and won, and takes away the points that they would have brought to other
    /// tournaments.
    /// </summary>
    internal static void DeleteProgress()
    {
        Settings.Delete(StartedKey, CompletedKey);
        LeagueBank.Lose();
        GhostBank.Empty();
    }
}
