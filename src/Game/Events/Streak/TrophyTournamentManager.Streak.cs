using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's wins in a row, and the crown for them. The stored row is what counts. The row that the map shows lags
/// behind until the event's window has shown the change.
/// </summary>
public sealed partial class TrophyTournamentManager
{
    /// <summary>The wins in a row that give the crown of gold. More are not counted.</summary>
    internal const int GoldWins = 5;

    private const int SilverWins = 3;

    /// <summary>
    /// Settings key: the wins in a row and the last level that has counted, such as "3_57". Absent before the first
    /// win, and after a loss.
    /// </summary>
    private const string StreakKey = "TrophyStatus";

    /// <summary>
    /// Settings key: the new level that has been started. It is deleted at the level's end; if it is there as the game
    /// starts, the level was left with the game.
    /// </summary>
    internal const string LevelKey = "TrophyLevelStatus";

    /// <summary>The row of wins that the map has shown last.</summary>
    public int ShownWins { get; private set; }

    /// <summary>The row of wins has just been lost, and the map still has to tell it.</summary>
    public bool IsStreakLost { get; private set; }

    private readonly FullStreak fullStreak = new();

    /// <summary>Wins in a row, at most five.</summary>
    public int GetWins() => Settings.GetText(StreakKey).Split('_') is [var wins, _, ..] ? wins.ToIntOrDefault(0) : 0;

    /// <summary>The last level that has counted; 0 without a row of wins.</summary>
    public int LastCountedLevel =>
        Settings.GetText(StreakKey).Split('_') is [_, var level, ..] ? level.ToIntOrDefault(0) : 0;

    /// <summary>Stores a row of wins; also for the developer panel.</summary>
    internal static void StoreStreak(int wins, int level) =>
        Settings.SetText(StreakKey, string.Create(CultureInfo.InvariantCulture, $"{Math.Min(wins, GoldWins)}_{level}"));

    internal static void DeleteStreak() => Settings.Delete(StreakKey);

    // ---- Its crown ----

    /// <summary>Bronze is 1, silver 2, gold 3; 0 without a win.</summary>
    public static int CrownOf(int wins) =>
        wins < 1 ? 0
        : wins < SilverWins ? 1
        : wins < GoldWins ? 2
        : 3;

    /// <param name="isStored">The crown for the stored wins; if not, for those that the map has shown last.</param>
    public int GetCrown(bool isStored) => CrownOf(isStored ? GetWins() : ShownWins);

    public bool HasCrownChanged() => GetCrown(isStored: false) != GetCrown(isStored: true);

    /// <summary>The level being played can end the player's row of wins.</summary>
    public bool IsStreakAtStake =>
        CanWinCrowns && GetWins() > 0 && UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;

    /// <summary>
    /// The crown puts its powers on the level being played, or about to be: the first one after those that have
    /// counted.
    /// </summary>
    public bool DoesCrownPay =>
        UserProfile.PlayedEventName.Length == 0
        && CanWinCrowns
        && GetWins() > 0
        && UserProfile.CurrentLevel > LastCountedLevel
        && UserProfile.CurrentLevel >= UserProfile.LastUnlockedLevel;

    // ---- A level ends ----

    public static void LevelWon(WonLevel win)
    {
        if (CountsNow)
            Instance.CountWin(win.Level);
    }

    public static void LevelLost(StartedLevel lost)
    {
        if (CountsNow)
            Instance.CountLoss(lost.Level);
    }

    /// <summary>The level that ends is one of the road, and the player knows of the event.</summary>
    private static bool CountsNow =>
        !TournamentManager.Instance.IsInTournament && !LevelScreen.IsSeasonLevel && Settings.Has(ToldKey);

    /// <summary>
    /// The very last win of the road counts, too, though <see cref="CanWinCrowns"/> says no by then: there is no new
    /// level left.
    /// </summary>
    private static bool IsOpen => IsUnlocked && TrophyClock.Instance.RemainingTime > 0;

    internal void CountWin(int level)
    {
        if (!IsOpen)
            return;
        var isNew = level >= UserProfile.LastUnlockedLevel;
        // The first win of a row counts even if the level was started before the event.
        if (isNew && !Settings.Has(StreakKey))
        {
            StoreStreak(1, level);
            Settings.Delete(LevelKey);
            return;
        }

        if (Settings.GetInt(LevelKey) != level)
            return;
        Settings.Delete(LevelKey);
        if (!isNew || level <= LastCountedLevel)
            return;
        var wins = GetWins();
        fullStreak.CountWin(hasAllCrowns: wins >= GoldWins);
        StoreStreak(wins + 1, level);
    }

    /// <summary>Only losing a new level ends the row of wins.</summary>
    internal void CountLoss(int level)
    {
        if (!IsOpen || !Settings.Has(StreakKey))
            return;
        Settings.Delete(LevelKey);
        if (level > LastCountedLevel && level >= UserProfile.LastUnlockedLevel)
            LoseStreak();
        fullStreak.Lose();
    }

    /// <summary>
    /// A lost level has taken the row of wins. If the map has not shown any of them yet, the player misses nothing and
    /// is told nothing.
    /// </summary>
    internal void LoseStreak()
    {
        IsStreakLost = ShownWins > 0;
        DeleteStreak();
    }

    /// <summary>
    /// The game was closed during a new level, which counts as lost. The map tells it, as after any other loss.
    /// </summary>
    private void EndAbandonedStreak()
    {
        var isLost = Settings.Has(LevelKey) && Settings.GetInt(LevelKey) >= UserProfile.LastUnlockedLevel;
        ShownWins = GetWins();
        if (isLost)
            LoseStreak();
        else
            IsStreakLost = false;
        Settings.Delete(LevelKey);
    }

    // ---- What the map shows ----

    /// <summary>The map shows so many wins from now on.</summary>
    internal void NoteShown(int wins) => ShownWins = wins;

    /// <summary>The map tells of the loss.</summary>
    internal void NoteLossTold() => IsStreakLost = false;

    /// <summary>
    /// Writes into a level's record how many wins the player had in a row, for the cloud's statistics.
    /// </summary>
    internal void NoteIn(LevelRecord record) =>
        (record.TrophyEnabled, record.TrophyStatus) = TrophyClock.Instance.RemainingTime > 0 ? (1, GetWins()) : (0, 0);
}
