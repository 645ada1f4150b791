using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives players who come from an older version what has been added to the game since: levels, powers and treasures.
/// </summary>
public sealed partial class UserProfile
{
    private IEnumerator<Wait> AddLaterFeatures()
    {
        const string treasuresKey = "EpisodeRewardPrefsSet";
        AddLaterPowers();
        if (Settings.GetInt(treasuresKey) == 0)
        {
            // Players who had left an episode before there were treasures get none for it now.
            var episode = GetEpisodeNumber(LastUnlockedLevel, "");
            for (var n = 1; n < episode; n++)
                Settings.SetInt(EpisodeRewards.TakenKey(n), 1);
            Settings.SetInt(treasuresKey, 1);
        }

        yield return Wait.Frame;
    }

    /// <summary>
    /// Adds powers that came after the first versions to a file that lacks them. Those of the first versions are the
    /// task of <see cref="DataPatches"/>.
    /// </summary>
    private void AddLaterPowers()
    {
        if (UserDocument?.Root?.Element(PowerElement) is null)
            return;
        var isAdded = false;
        foreach (var power in Power.All.Where(power => power.Id >= PowerIds.ColourBomb))
            isAdded |= DataPatches.AddPower(UserDocument, power.Id);
        if (isAdded)
            SaveUserFile();
    }

    /// <summary>New levels have come: opens the next one to players who had finished the game.</summary>
    public void UnlockFirstNewLevel()
    {
        // How many levels the game had at the last look, and whether this number has been seen before.
        const string beforeKey = "TotalLevelBeforeUpdate";
        var before = Settings.GetInt(beforeKey, 40);
        var seen = $"NewVersionWith{TotalLevels}Levels";
        if (
            LastUnlockedLevel == before
            && Settings.GetInt(seen) == 0
            && GetLevelRecord(before, "") is { LevelScore: > 0 }
        )
        {
            AddLevelRecord(before + 1, "");
            SetLastUnlockedLevel(before + 1);
        }

        Settings.SetInt(beforeKey, TotalLevels);
        Settings.SetInt(seen, 1);
    }

    public void FillLevelGaps(bool savesNow) => FillGaps(LevelRecords, TotalLevels, savesNow, "");

    public void FillEventLevelGaps(bool savesNow, string eventName)
    {
        if (!GameEditor.IsMakingLevels)
            FillGaps(EventLevelRecords, TotalEventLevels, savesNow, eventName, true);
    }

    /// <summary>
    /// Makes a record for each level below the highest one that lacks it. A highest one from a damaged file must not
    /// call for millions.
    /// </summary>
    private void FillGaps(List<LevelRecord> list, int total, bool savesNow, string eventName, bool theme = false)
    {
        var known = list.Select(r => r.LevelNo).ToHashSet();
        var highest = list.Count == 0 ? 0 : list[^1].LevelNo;
        var added = false;
        for (var number = 1; number < highest && number <= total; number++)
        {
            if (known.Contains(number))
                continue;
            var record = EmptyRecord(number, eventName);
            Insert(list, record);
            AddRow(record, theme, eventName);
            added = true;
        }

        if (added && savesNow)
            SaveLevelFile(theme);
    }
}
