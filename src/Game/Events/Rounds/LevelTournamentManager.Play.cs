using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing the levels of the tournament, and whether its reward is owed.</summary>
public sealed partial class LevelTournamentManager
{
    private const string StartedKey = "Tournament_LevelStarted", CompletedKey = "Tournament_LevelCompleted";

    /// <summary>The last level has been won, and its reward has not been paid.</summary>
    public bool IsRewardOwed => CurrentTournamentDetails.IsRunning && IsWon(CurrentTournamentDetails);

    private static bool IsWon(LevelTournament tournament) => Settings.GetInt(CompletedKey) >= tournament.totalLevels;

    /// <summary>Points that wait for the last level go with it.</summary>
    internal static void DeleteProgress()
    {
        Settings.Delete(StartedKey, CompletedKey);
        LeagueManager.Instance.TakeBackBankedScore();
        LeagueManager.DeleteBankedScores();
        CandyTournamentController.DeleteBankedScores();
    }

    /// <summary>Notes a level that has been started, or won.</summary>
    public void SetLevelStatus(int currentProgress, bool IsCompleted)
    {
        Settings.SetInt(StartedKey, currentProgress);
        if (IsCompleted) Settings.SetInt(CompletedKey, currentProgress);
    }

    public static void LevelStarted(StartedLevel level)
    {
        if (IsOurs(level.EventName)) Instance.SetLevelStatus(level.Level, false);
    }

    /// <summary>Counts at once, so that nothing is lost if the game is closed during the celebration.</summary>
    public static void LevelWon(WonLevel win)
    {
        if (!IsOurs(win.EventName)) return;
        Instance.SetLevelStatus(win.Level, true);
        if (Instance.IsRewardOwed) HandOverPoints();
    }

    /// <summary>What the five levels have brought for other tournaments counts from now on; that it flies to them is only seen.</summary>
    internal static void HandOverPoints()
    {
        LeagueManager.Instance.IncrementLeagueScoreLevel5();
        CandyTournamentController.Instance.IncrementLeagueScoreLevel5();
    }

    private static bool IsOurs(string eventName) => eventName is nameof(TournamentTypes.Level_5) or nameof(TournamentTypes.Level_10);

    /// <summary>The player enters the tournament: from now on the map shows its levels.</summary>
    public void StartTournamentLevels()
    {
        var (profile, name) = (UserProfile.instance, Events.GetCurrentRunningLevelTournamentName());
        Events.IsTournamentLevelRunning = true;
        UserProfile.SetTotalThemeLevels(CurrentTournamentDetails.totalLevels);
        profile.GetThemeLevelDetails(name);
        var reached = profile.GetThemeLastLevel(name);
        // The record of the next level is made as it begins.
        if (reached < CurrentTournamentDetails.totalLevels && profile.GetLevelData(reached, name) is { LevelScore: > 0 }) reached++;
        CurrentLevelProgress = reached;
        UserProfile.SetThemeLastUnlokedLevel(reached);
        EndAbandonedRow();
    }

    /// <summary>Five levels are won in one go. Closing the game during one of them loses it, and the player begins again with the first.</summary>
    private void EndAbandonedRow()
    {
        var left = Settings.GetInt(StartedKey, 1);
        if (CurrentTournamentDetails.tournamentType != TournamentTypes.Level_5 || !Settings.Has(StartedKey) || left == Settings.GetInt(CompletedKey, 1)) return;
        var map = EpisodeScreenManager.instance;
        // The map still shows how far the player had come, and leads the pin back from there.
        if (map != null) map.ResetEventProgress = left;
        UserProfile.instance.DeleteLevelProgress_Tournament(TournamentTypes.Level_5, FillDetails: map == null);
    }
}
