using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives players who come from an older version what has been added to the game since: levels, powers and treasures.
/// </summary>
public sealed partial class UserProfile
{
    private IEnumerator<Wait> AddLaterFeatures()
    {
        AddLaterPowers();
        SkipTreasuresOfLeftEpisodes();
        yield return Wait.Frame;
    }

    /// <summary>
    /// Once on each device: players who had left an episode before there were treasures get none for it now.
    /// </summary>
    private void SkipTreasuresOfLeftEpisodes()
    {
        const string isDoneKey = "EpisodeRewardPrefsSet";
        if (Settings.GetInt(isDoneKey) != 0)
            return;
        var currentEpisode = GetEpisodeNumber(LastUnlockedLevel);
        for (var episode = 1; episode < currentEpisode; episode++)
            Settings.SetInt(EpisodeRewards.TakenKey(episode), 1);
        Settings.SetInt(isDoneKey, 1);
    }

    /// <summary>
    /// Adds powers that came after the first versions to a file that lacks them. Those of the first versions are the
    /// task of <see cref="DataPatches"/>.
    /// </summary>
    private void AddLaterPowers()
    {
        if (UserDocument?.Root is not { } root || root.Element(PowerElement) is null)
            return;
        var isAdded = false;
        foreach (var power in Power.All.Where(power => power.Id >= PowerIds.ColourBomb))
            isAdded |= PowerElements.Add(root, power.Id);
        if (isAdded)
            SaveUserFile();
    }

    /// <summary>New levels have come: opens the next one to players who had finished the game.</summary>
    public void UnlockFirstNewLevel()
    {
        const string lastTotalKey = "TotalLevelBeforeUpdate";
        const int totalOfFirstVersion = 40;
        var lastTotal = Settings.GetInt(lastTotalKey, totalOfFirstVersion);
        // 1 once the game has been started with so many levels.
        var isKnownKey = $"NewVersionWith{TotalLevels}Levels";
        var isTotalNew = Settings.GetInt(isKnownKey) == 0;
        var hadWonAll = LastUnlockedLevel == lastTotal && GetLevelRecord(lastTotal) is { LevelScore: > 0 };
        if (isTotalNew && hadWonAll)
        {
            AddLevelRecord(lastTotal + 1);
            SetLastUnlockedLevel(lastTotal + 1);
        }

        Settings.SetInt(lastTotalKey, TotalLevels);
        Settings.SetInt(isKnownKey, 1);
    }

    // ---- Levels without a record ----

    public void FillLevelGaps(bool savesNow)
    {
        var isAnyAdded = FillGaps(LevelRecords, TotalLevels, ofEvents: false, eventName: "");
        if (isAnyAdded && savesNow)
            SaveLevelFile(ofEvents: false);
    }

    public void FillEventLevelGaps(bool savesNow, string eventName)
    {
        if (GameEditor.IsMakingLevels)
            return;
        var isAnyAdded = FillGaps(EventLevelRecords, TotalEventLevels, ofEvents: true, eventName);
        if (isAnyAdded && savesNow)
            SaveLevelFile(ofEvents: true);
    }

    /// <summary>Makes a record for each level below the highest one that lacks it.</summary>
    /// <returns>Whether any was made.</returns>
    private bool FillGaps(List<LevelRecord> records, int totalLevels, bool ofEvents, string eventName)
    {
        if (records.Count == 0)
            return false;
        // The highest number may come from a damaged file, and must not call for millions of records.
        var end = Math.Min(records[^1].LevelNo - 1, totalLevels);
        var known = records.Select(r => r.LevelNo).ToHashSet();
        List<int> missing = [.. Enumerable.Range(1, Math.Max(end, 0)).Where(number => !known.Contains(number))];
        foreach (var number in missing)
        {
            var record = EmptyRecord(number, eventName);
            Insert(records, record);
            AddRow(record, ofEvents, eventName);
        }

        return missing.Count > 0;
    }
}
