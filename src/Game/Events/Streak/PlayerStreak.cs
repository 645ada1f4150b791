namespace Pelloria.Game;

/// <summary>
/// The player's wins in a row on new levels of the road. They count as soon as a level ends; the event's window on the
/// map shows the change a little later. <see cref="WinStreak"/> stores them.
/// </summary>
public sealed class PlayerStreak
{
    /// <summary>0 to <see cref="WinStreak.GoldWins"/>.</summary>
    public int Wins => WinStreak.Read().Wins;

    /// <summary>The last level that has counted; 0 without a win.</summary>
    public int LastCountedLevel => WinStreak.Read().LastLevel;

    // ---- A level ends ----

    internal void CountWin(int level)
    {
        // The first win in a row always counts, even on a level that the player had started before the event. Any
        // further one has to be on a level that was started during it.
        var isFirstWin = !HasWins;
        var wasStartedInEvent = WinStreak.StartedLevel == level;
        if (!isFirstWin && !wasStartedInEvent)
            return;

        WinStreak.StartedLevel = null;
        if (IsNewLevel(level))
            AddWin(level);
    }

    private void AddWin(int level)
    {
        GoldCrownReport.CountWin(hasGoldCrown: Wins >= WinStreak.GoldWins);
        new WinStreak(Math.Min(Wins + 1, WinStreak.GoldWins), level).Store();
    }

    internal void CountLoss(int level)
    {
        if (!HasWins)
            return;

        WinStreak.StartedLevel = null;
        GoldCrownReport.CountLoss();
        if (IsNewLevel(level))
            Lose();
    }

    private static bool HasWins => WinStreak.IsStored;

    /// <summary>Levels that were won before change nothing, and each new one counts once.</summary>
    internal bool IsNewLevel(int level) => level >= UserProfile.LastUnlockedLevel && level > LastCountedLevel;

    /// <summary>All wins are lost. If the map has not shown any of them yet, the player is told nothing.</summary>
    internal void Lose()
    {
        IsLossUnannounced = ShownWins > 0;
        WinStreak.Delete();
    }

    // ---- What the map shows ----

    /// <summary>The wins in a row that the map has shown last.</summary>
    public int ShownWins { get; private set; }

    /// <summary>The wins are lost, and the map still has to tell it.</summary>
    public bool IsLossUnannounced { get; private set; }

    internal void MarkWinsShown(int wins) => ShownWins = wins;

    internal void MarkLossAnnounced() => IsLossUnannounced = false;

    // ---- The game starts, or the event ends ----

    /// <summary>All wins count as shown. If the game was closed during a new level, the wins are lost.</summary>
    internal void Resume()
    {
        (ShownWins, IsLossUnannounced) = (Wins, false);
        var wasNewLevelAbandoned = WinStreak.StartedLevel >= UserProfile.LastUnlockedLevel;
        if (wasNewLevelAbandoned)
            Lose();
        WinStreak.StartedLevel = null;
    }

    internal void Reset()
    {
        (ShownWins, IsLossUnannounced) = (0, false);
        WinStreak.Delete();
    }
}
