using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing the levels of the tournament, and whether its reward is owed.</summary>
public sealed partial class LevelTournamentManager
{
    private const string StartedKey = "Tournament_LevelStarted", CompletedKey = "Tournament_LevelCompleted";

    /// <summary>The last level has been won, and its reward has not been paid.</summary>
    public bool IsRewardOwed => CurrentTournament.IsRunning && IsWon(CurrentTournament);

    private static bool IsWon(LevelTournament tournament) => Settings.GetInt(CompletedKey) >= tournament.TotalLevels;

    /// <summary>Points that wait for the last level go with it.</summary>
    internal static void DeleteProgress()
    {
        Settings.Delete(StartedKey, CompletedKey);
        LeagueManager.Instance.TakeBackBankedScore();
        LeagueManager.DeleteBankedScores();
        GhostTournamentController.DeleteBankedScores();
    }

    /// <summary>Notes a level that has been started, or won.</summary>
    public void NoteLevel(int level, bool isWon)
    {
        Settings.SetInt(StartedKey, level);
        if (isWon) Settings.SetInt(CompletedKey, level);
    }

    public static void LevelStarted(StartedLevel level)
    {
        if (IsOurs(level.EventName)) Instance.NoteLevel(level.Level, false);
    }

    /// <summary>Counts at once, so that nothing is lost if the game is closed during the celebration.</summary>
    public static void LevelWon(WonLevel win)
    {
        if (!IsOurs(win.EventName)) return;
        Instance.NoteLevel(win.Level, true);
        if (Instance.IsRewardOwed) HandOverPoints();
    }

    /// <summary>What the five levels have brought for other tournaments counts from now on; that it flies to them is only seen.</summary>
    internal static void HandOverPoints()
    {
        LeagueManager.Instance.HandOverBankedScore();
        GhostTournamentController.Instance.HandOverBankedScore();
    }

    private static bool IsOurs(string eventName) => eventName is nameof(TournamentType.Level_5) or nameof(TournamentType.Level_10);

    /// <summary>The player enters the tournament: from now on the map shows its levels.</summary>
    public void EnterTournament()
    {
        var (profile, name) = (UserProfile.Instance, Events.GetLevelTournamentName());
        Events.Enter();
        profile.BeginEvent(name, CurrentTournament.TotalLevels);
        var reached = profile.GetLastEventLevel(name);
        // The record of the next level is made as it begins.
        if (reached < CurrentTournament.TotalLevels && profile.GetLevelRecord(reached, name) is { LevelScore: > 0 }) reached++;
        UserProfile.SetLastUnlockedEventLevel(reached);
        EndAbandonedStreak();
    }

    /// <summary>Five levels are won in one go. Closing the game during one of them loses it, and the player begins again with the first.</summary>
    private void EndAbandonedStreak()
    {
        var left = Settings.GetInt(StartedKey, 1);
        if (CurrentTournament.TournamentType != TournamentType.Level_5 || !Settings.Has(StartedKey) || left == Settings.GetInt(CompletedKey, 1)) return;
        var map = MapController.Instance;
        // The map still shows how far the player had come, and leads the pin back from there.
        if (map != null) map.StartOverFrom(left);
        UserProfile.Instance.RestartFiveLevels(TournamentType.Level_5, shouldReload: map == null);
    }
}
