using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes what a level costs: a life, and the boost for a clip. That happens when the board stands and not before, so a
/// level that cannot be opened costs nothing.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Told by <see cref="Moments.LevelStarted"/>.</summary>
    public static void LevelStarted(StartedLevel start)
    {
        if (LifeController.Instance != null)
            LifeController.Instance.TakeLife();
        if (HasFreeBoostInLevel)
            Settings.Delete(OwedKey);
        if (start.EventName.Length == 0)
            NoteLevelOfCrown(start.Level);
    }

    /// <summary>
    /// Gives all that back to a player who closes the game while a lesson still explains the first move.
    /// </summary>
    internal static void TakeBackStart()
    {
        if (LifeController.Instance != null)
            LifeController.Instance.GiveBack();
        if (HasFreeBoostInLevel)
            OweFreeBoost();
        WinStreak.StartedLevel = null;
    }

    /// <summary>
    /// Notes with which level the row of wins for a crown may go on. An earlier note stays until that level has been
    /// won or lost.
    /// </summary>
    private static void NoteLevelOfCrown(int level)
    {
        var isNoted = WinStreak.StartedLevel is not null;
        if (TrophyTournamentManager.CanWinCrowns && StreakIntroduction.IsKnownToPlayer && !isNoted)
            WinStreak.StartedLevel = level;
    }
}
