namespace Pelloria.Game;

/// <summary>
/// What a level costs: a life, and the free boost that is placed in it. It is taken when the board stands and not
/// before, so a level that cannot be opened costs nothing.
/// </summary>
internal static class LevelCost
{
    /// <summary>One of the boosts that the window before the level has offered was free.</summary>
    private static bool HasFreeBoost => LevelController.Instance!.OfferedBoosts.Exists(boost => boost.IsFree);

    /// <summary>Called by <see cref="GameEvents.LevelStarted"/>.</summary>
    public static void Charge(StartedLevel start)
    {
        if (LifeController.Instance != null)
            LifeController.Instance.TakeLife();
        if (HasFreeBoost)
            FreeBoost.IsOwed = false;
        if (start.EventName.Length == 0)
            RecordStreakLevel(start.Level);
    }

    /// <summary>For a player who closes the game while a lesson still explains the first move.</summary>
    internal static void Refund()
    {
        if (LifeController.Instance != null)
            LifeController.Instance.ReturnLife();
        if (HasFreeBoost)
            FreeBoost.IsOwed = true;
        WinStreak.StartedLevel = null;
    }

    /// <summary>
    /// Notes with which level the wins in a row for a crown may go on. An earlier note stays until
    /// <see cref="PlayerStreak"/> removes it.
    /// </summary>
    private static void RecordStreakLevel(int level)
    {
        var isNoted = WinStreak.StartedLevel is not null;
        if (TrophyTournamentManager.CanWinCrowns && StreakIntroduction.IsKnownToPlayer && !isNoted)
            WinStreak.StartedLevel = level;
    }
}
