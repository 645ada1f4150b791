using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives players who come from an older version the powers and the next level that have been added since, but no
/// treasures for episodes that they had left.
/// </summary>
internal static class LaterAdditions
{
    /// <summary>
    /// Adds powers that came after the first versions to a file that lacks them. Those of the first versions are the
    /// task of <see cref="DataPatches"/>.
    /// </summary>
    internal static void AddPowers(ProfileFile file)
    {
        if (file.Root is not { } root || root.Element(PowerElements.Name) is null)
            return;
        var isAnyAdded = false;
        foreach (var power in Power.All.Where(power => power.Id >= PowerIds.ColourBomb))
            isAnyAdded |= PowerElements.Add(root, power.Id);
        if (isAnyAdded)
            file.Save();
    }

    /// <summary>
    /// Once on each device: players who had left an episode before there were treasures get none for it now.
    /// </summary>
    internal static void SkipTreasuresOfLeftEpisodes()
    {
        const string isDoneKey = "EpisodeRewardPrefsSet";
        if (Settings.GetInt(isDoneKey) != 0)
            return;
        var currentEpisode = UserProfile.Instance.Episodes.NumberOf(UserProfile.LastUnlockedLevel);
        for (var episode = 1; episode < currentEpisode; episode++)
            Settings.SetInt(EpisodeRewards.TakenKey(episode), 1);
        Settings.SetInt(isDoneKey, 1);
    }

    /// <summary>New levels have come: opens the first of them to players who had finished the game.</summary>
    internal static void UnlockFirstNewLevel()
    {
        // How many levels the game had when it was started last.
        const string lastTotalKey = "TotalLevelBeforeUpdate";
        const int totalOfFirstVersion = 40;
        var total = UserProfile.TotalLevels;
        var lastTotal = Settings.GetInt(lastTotalKey, totalOfFirstVersion);

        // 1 once the game has been started with as many levels as it has now.
        var isKnownKey = $"NewVersionWith{total}Levels";
        var isFirstStartWithThem = Settings.GetInt(isKnownKey) == 0;
        if (isFirstStartWithThem && HadWonAll(lastTotal))
        {
            var firstNewLevel = lastTotal + 1;
            LevelRecords.Add(firstNewLevel);
            UserProfile.SetLastUnlockedLevel(firstNewLevel);
        }

        Settings.SetInt(lastTotalKey, total);
        Settings.SetInt(isKnownKey, 1);
    }

    private static bool HadWonAll(int lastTotal) =>
        UserProfile.LastUnlockedLevel == lastTotal && LevelRecords.Find(lastTotal) is { LevelScore: > 0 };
}
