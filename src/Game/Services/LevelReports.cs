/*
 * Passes on what happens to levels and coins: starts and free coins go to analytics, wins and
 * losses to LevelController as attempts.
 */
namespace Pelloria.Game;

/// <summary>Tells analytics and the history of attempts how levels and coins go.</summary>
public static class LevelReports
{
    public static void LevelStarted(StartedLevel start)
    {
        // A level of an event is not logged, and its scores are not fetched.
        if (start.EventName.Length > 0) return;
        if (start.Level == 1) Analytics.Instance.BeginTutorial();
        Analytics.Instance.LogLevelStart(start.Level);
        LevelScoreboard.Instance.FetchScores();
    }

    public static void LevelWon(WonLevel win)
    {
        // Winning a level again notes no attempt, whereas LevelLost has no such condition.
        if (win.IsFirst) LevelController.Instance!.NoteAttempt(true);
    }

    public static void LevelLost(StartedLevel level) => LevelController.Instance!.NoteAttempt(false);

    public static void CoinsChanged(CoinChange change)
    {
        if (change.Source == UserProfile.FreeCoinsSource) Analytics.Instance.LogCoinsEarned(VirtualCurrency.Coin, change.Count);
    }
}
