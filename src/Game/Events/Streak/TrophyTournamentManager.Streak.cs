using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the player's wins in a row, and knows the crown for them. The stored wins are what counts. Those that the map
/// shows lag behind until the event's window has shown the change.
/// </summary>
public sealed partial class TrophyTournamentManager
{
    /// <summary>The wins in a row that give the crown of gold. More are not counted.</summary>
    internal const int GoldWins = 5;

    private const int SilverWins = 3;

    /// <summary>
    /// Settings key: the new level that has been started. It is deleted at the level's end; if it is there as the game
    /// starts, the level was left with the game.
    /// </summary>
    internal const string LevelKey = "TrophyLevelStatus";

    /// <summary>The wins in a row that the map has shown last.</summary>
    public int ShownWins { get; private set; }

    /// <summary>The wins in a row have just been lost, and the map still has to tell it.</summary>
    public bool IsStreakLost { get; private set; }

    private readonly FullStreak fullStreak = new();

    /// <summary>Wins in a row, at most five.</summary>
    public int GetWins() => WinStreak.Read().Wins;

    /// <summary>The last level that has counted; 0 without a win.</summary>
    public int LastCountedLevel => WinStreak.Read().LastLevel;

    // ---- Its crown ----

    /// <summary>Bronze is 1, silver 2, gold 3; 0 without a win.</summary>
    public static int CrownOf(int wins) =>
        wins < 1 ? 0
        : wins < SilverWins ? 1
        : wins < GoldWins ? 2
        : 3;

    /// <summary>The player's crown, also if the map has not shown it yet.</summary>
    public int CurrentCrown => CrownOf(GetWins());

    /// <summary>The crown that the map has shown last.</summary>
    public int ShownCrown => CrownOf(ShownWins);

    public bool HasCrownChanged() => ShownCrown != CurrentCrown;

    /// <summary>The level being played can end the player's wins in a row.</summary>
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
        // The first win counts even if the level was started before the event.
        var isNew = level >= UserProfile.LastUnlockedLevel;
        var isFirstWin = isNew && !WinStreak.IsStored;
        var wasStartedInEvent = Settings.GetInt(LevelKey) == level;
        if (!isFirstWin && !wasStartedInEvent)
            return;

        Settings.Delete(LevelKey);
        if (isFirstWin)
            new WinStreak(1, level).Store();
        else if (isNew && level > LastCountedLevel)
            AddWin(level);
    }

    private void AddWin(int level)
    {
        var wins = GetWins();
        fullStreak.CountWin(hasAllCrowns: wins >= GoldWins);
        new WinStreak(Math.Min(wins + 1, GoldWins), level).Store();
    }

    /// <summary>Only losing a new level ends the wins in a row.</summary>
    internal void CountLoss(int level)
    {
        if (!IsOpen || !WinStreak.IsStored)
            return;
        Settings.Delete(LevelKey);
        if (level > LastCountedLevel && level >= UserProfile.LastUnlockedLevel)
            LoseStreak();
        fullStreak.Lose();
    }

    /// <summary>
    /// A lost level has taken the wins in a row. If the map has not shown any of them yet, the player misses nothing
    /// and is told nothing.
    /// </summary>
    internal void LoseStreak()
    {
        IsStreakLost = ShownWins > 0;
        WinStreak.Delete();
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
