namespace Pelloria.Game;

/// <summary>Boosts are locked in the first levels of the road. Then all of them are unlocked together.</summary>
internal static class BoostLocks
{
    // Daily gifts may unlock boosts, too: GiftsUnlockFrom in Power.Boosts.cs.
    internal const int FirstLevelWithBoosts = 7;

    private static IEnumerable<int> BoostIds => Power.Boosts.Select(boost => boost.Id);

    internal static bool IsAnyUnlocked => BoostIds.Any(PowerStatus.IsUnlocked);

    /// <summary>The player has just come to the level that unlocks the boosts, and is about to play it.</summary>
    internal static bool AreBoostsNew =>
        UserProfile.LastUnlockedLevel == FirstLevelWithBoosts && UserProfile.CurrentLevel == FirstLevelWithBoosts;

    /// <summary>Unlocks all boosts once the player has come far enough.</summary>
    internal static void UnlockIfDue()
    {
        var isFarEnough = UserProfile.LastUnlockedLevel >= FirstLevelWithBoosts || GameEditor.IsMakingLevels;
        // Special levels of a season unlock nothing.
        if (!isFarEnough || LevelScreen.IsSeasonLevel || BoostIds.All(PowerStatus.IsUnlocked))
            return;
        foreach (var id in BoostIds)
            PowerStatus.Unlock(id);
    }
}
