using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level records in the game: best results, counters, what is unlocked. A non-empty level type means special
/// content with records of its own.
/// </summary>
public sealed partial class UserProfile
{
    public enum LevelCounter
    {
        TotalCoinsSpend = 0,
        TotalUsedBoostPower = 1,
        MultipleRescue = 2,
        TotalSuccessRescue = 3,
        TotalUsedInGamePower = 4,
        RocketPop = 5,
        HammerPower = 6,
        BombPower = 7,
        PlusThreeMoves = 8,
        FillTray = 9,
        RainbowPower = 10,
        RocketBoxPower = 11,
        BombPlusStripe = 12,
        CookieBreaker = 13,
        LifeCoinSpent = 14,
        FreeRescue = 15,
        TotalAdSeen = 16,
    }

    private static List<LevelRecord> levelRecords = [];
    private static int lastUnlockedLevel;
    private static int currentLevel = 1;
    private static int totalLevels = 2120;

    /// <summary>Sorted by level number.</summary>
    public static List<LevelRecord> LevelRecords => levelRecords;

    public static int LastUnlockedLevel => lastUnlockedLevel;

    /// <summary>Players open the road level by level. Makers of levels try out any of them.</summary>
    public static bool IsOpen(int level) => level <= LastUnlockedLevel || GameEditor.IsMakingLevels;

    /// <summary>
    /// The level being played, or about to be. Levels of events have the same numbers as those of the road: whoever keeps something
    /// under the number, or looks it up, asks <see cref="PlayedEventName"/> first.
    /// </summary>
    public static int CurrentLevel => currentLevel;

    public static int TotalLevels => totalLevels;

    public static void SetCurrentLevel(int levelNumber) => currentLevel = levelNumber;

    /// <summary>No new level is left, until another episode is published.</summary>
    public static bool HasWonAll => LastUnlockedLevel == TotalLevels && Instance.GetLevelRecord(TotalLevels, "") is { LevelScore: >= 1 };

    public static void SetTotalLevels(int levelNumber) => totalLevels = levelNumber;

    public static void SetLastUnlockedLevel(int levelNumber)
    {
        lastUnlockedLevel = levelNumber;
        if (MapScreen.Instance != null) MapScreen.Instance.UpdatePlayButton();
    }

    public LevelRecord? GetLevelRecord(int levelNumber, string themeName) => themeName.Length == 0
        ? levelRecords.Find(r => r.LevelNo == levelNumber)
        : EventLevelRecords.Find(r => r.LevelNo == levelNumber && r.Theme == themeName);

    /// <summary>Lost tries of the newest level.</summary>
    internal int LastLevelRetries => GetLevelRecord(lastUnlockedLevel, "")?.LevelRetry ?? 0;

    /// <summary>Stores a result. Stars, score, moves left and tries never get worse; the rest is taken as it is.</summary>
    public void UpdateLevelRecord(LevelRecord record, bool savesNow, string themeName)
    {
        var list = themeName.Length == 0 ? levelRecords : EventLevelRecords;
        var old = GetLevelRecord(record.LevelNo, themeName);
        if (old is null)
        {
            record.status = 1;
            if (themeName.Length > 0 && PlayedEventName is var running && IsRounds(running)) record.Theme = running;
            Insert(list, record);
            StoreNewRecord(record, savesNow, themeName);
            return;
        }

        record.FB_Id = FacebookManager.Instance.MyId;
        record.LevelStar = Math.Max(record.LevelStar, old.LevelStar);
        record.LevelScore = Math.Max(record.LevelScore, old.LevelScore);
        record.RemainingMoves = Math.Max(record.RemainingMoves, old.RemainingMoves);
        record.LevelRetry = Math.Max(record.LevelRetry, old.LevelRetry);
        record.status = 1;
        list[list.IndexOf(old)] = record;
        StoreRecord(record, savesNow, themeName);
    }

    /// <summary>Opens the level after one that was won, if there is one and it is closed.</summary>
    public void UnlockLevelAfter(int level, string themeName)
    {
        var next = level + 1;
        if (level == (themeName.Length > 0 ? TotalEventLevels : totalLevels) || GetLevelRecord(next, themeName) is not null) return;
        AddLevelRecord(next, themeName);
        if (themeName.Length == 0 && GetLevelRecord(next, "") is { } record) Moments.LevelUnlocked(record);
    }

    /// <summary>The newest level becomes the one after the level just won.</summary>
    /// <returns>Whether there is a new one.</returns>
    public bool GoOnAfter(int level, string themeName)
    {
        UnlockLevelAfter(level, themeName);
        if (themeName.Length > 0)
        {
            if (level != LastUnlockedEventLevel || level >= TotalEventLevels) return false;
            OpenNextEventLevel();
            return true;
        }

        if (level < lastUnlockedLevel || level >= totalLevels) return false;
        SetLastUnlockedLevel(level + 1);
        return true;
    }

    /// <summary>Makes the record of a level that has none yet.</summary>
    public void AddLevelRecord(int levelNumber, string themeName)
    {
        if (themeName.Length > 0)
        {
            if (GameEditor.IsMakingLevels || EventLevelRecords.Exists(r => r.LevelNo == levelNumber)) return;
            var special = NewRecord(levelNumber, themeName);
            Insert(EventLevelRecords, special);
            StoreNewRecord(special, true, themeName);
            return;
        }

        if (levelRecords.Exists(r => r.LevelNo == levelNumber)) return;
        var record = NewRecord(levelNumber, themeName);
        Insert(levelRecords, record);
        StoreNewRecord(record, true, themeName);
    }

    /// <summary>Counts a lost try, in record and file, until the level is won for the first time.</summary>
    public void CountLostTry(int levelNumber, string themeName)
    {
        if (GameEditor.IsMakingLevels) return;
        if (FindRow(levelNumber, themeName) is null) AddLevelRecord(levelNumber, themeName);
        if (FindRow(levelNumber, themeName) is not { } row) return;
        var stored = LevelRecordFormat.Read(row);
        if (stored.LevelScore != 0) return;
        row.SetAttributeValue(nameof(LevelRecord.LevelRetry), stored.LevelRetry + 1);
        if (GetLevelRecord(levelNumber, themeName) is { } record) record.LevelRetry = stored.LevelRetry + 1;
        SaveLevelFile(themeName.Length > 0);
    }

    // ---- Counters of the newest level ----

    /// <summary>Adds the use of a power to its own column, if it has one, and to that of all boosts or of all in the bar.</summary>
    public void CountUse(int power)
    {
        if (CountedRecord is not { } record) return;
        Count(record, Power.Of(power)!, 1);
        Keep(record);
    }

    private void Count(LevelRecord record, Power power, int count)
    {
        if (power.Column is { } column)
        {
            var parts = column.Get(record).Split('_');
            var used = parts.Length > 1 ? parts[1].ToIntOrDefault(0) : 0;
            column.Set(record, $"{GetPowerCount(power.Id)}_{used + count}");
        }

        if (!power.IsInTotals) return;
        if (power.Boost is not null) record.TotalUsedBoostPower += count;
        else record.TotalUsedInGamePower += count;
    }

    /// <summary>Adds to a counter of the last unlocked level, which need not be the one being played.</summary>
    public void AddToCounter(LevelCounter field, int count)
    {
        if (CountedRecord is not { } record) return;
        if (Array.Find(Power.All, one => one.Column?.Field == field) is { } power) Count(record, power, count);
        switch (field)
        {
            case LevelCounter.TotalCoinsSpend:
                record.TotalCoinsSpend += count;
                break;
            case LevelCounter.MultipleRescue:
                record.MultipalRescue += count;
                break;
            case LevelCounter.TotalSuccessRescue:
                record.TotalSuccessRescue += count;
                break;
            case LevelCounter.LifeCoinSpent:
                record.LifeCoinSpent += count;
                break;
            case LevelCounter.FreeRescue:
                record.FreeRescue += count;
                record.TotalAdSeen += count;
                break;
            case LevelCounter.TotalAdSeen:
                record.TotalAdSeen += count;
                break;
        }

        Keep(record);
    }

    private LevelRecord? CountedRecord => PlayedEventName.Length > 0 ? null : GetLevelRecord(lastUnlockedLevel, "");

    private void Keep(LevelRecord record)
    {
        record.CoinBalance = CoinBalance;
        UpdateLevelRecord(record, true, "");
    }

    // ---- What the start and updates of the game need ----

    /// <summary>New levels have come: opens the next one to players who had finished the game.</summary>
    public void UnlockFirstNewLevel()
    {
        const string beforeKey = "TotalLevelBeforeUpdate";
        var before = Settings.GetInt(beforeKey, 40);
        var seen = $"NewVersionWith{totalLevels}Levels";
        if (lastUnlockedLevel == before && Settings.GetInt(seen) == 0 && GetLevelRecord(before, "") is { LevelScore: > 0 })
        {
            AddLevelRecord(before + 1, "");
            SetLastUnlockedLevel(before + 1);
        }

        Settings.SetInt(beforeKey, totalLevels);
        Settings.SetInt(seen, 1);
    }

    public void FillLevelGaps(bool savesNow) => FillGaps(levelRecords, totalLevels, savesNow, "");

    public void FillEventLevelGaps(bool savesNow, string themeName)
    {
        if (!GameEditor.IsMakingLevels) FillGaps(EventLevelRecords, TotalEventLevels, savesNow, themeName, true);
    }

    /// <summary>Every level up to the highest has a record. A number from a damaged file must not call for millions.</summary>
    private void FillGaps(List<LevelRecord> list, int total, bool savesNow, string themeName, bool theme = false)
    {
        var known = list.Select(r => r.LevelNo).ToHashSet();
        var highest = list.Count == 0 ? 0 : list[^1].LevelNo;
        var added = false;
        for (var number = 1; number < highest && number <= total; number++)
        {
            if (known.Contains(number)) continue;
            var record = EmptyRecord(number, themeName);
            Insert(list, record);
            AddRow(record, theme, themeName);
            added = true;
        }

        if (added && savesNow) SaveLevelFile(theme);
    }

    /// <summary>Back to level 1, for another account on this device.</summary>
    public void DeleteLevelRecords()
    {
        LevelRows(false).Remove();
        levelRecords.Clear();
        AddLevelRecord(1, "");
        levelRecords.Clear();
        levelRecords.Add(EmptyRecord(1, ""));
        SaveLevelFile(false);
        SetLastUnlockedLevel(Math.Min(1, totalLevels));
    }

    /// <summary>Testers start with levels unlocked; players do not.</summary>
    public int UnlockTemporaryLevels() => 0;

    /// <summary>The record of a level that the player meets now; on the map it notes what they own.</summary>
    public LevelRecord NewRecord(int number, string themeName)
    {
        var record = EmptyRecord(number, themeName);
        if (themeName.Length > 0) return record;
        record.CoinBalance = CoinBalance;
        foreach (var power in Power.All) power.Column?.Set(record, GetPowerCount(power.Id) + "_0");
        return record;
    }

    private LevelRecord EmptyRecord(int number, string themeName) => new()
    {
        LevelNo = number,
        EpisodeNumber = GetEpisodeNumber(number, themeName),
        Unique_Id = PlayerId,
        FB_Id = FacebookManager.Instance.MyId,
        Theme = themeName,
    };

    /// <summary>Keeps the list sorted; a record comes after those of the same number.</summary>
    private static void Insert(List<LevelRecord> list, LevelRecord record)
    {
        var index = list.Count;
        while (index > 0 && list[index - 1].LevelNo > record.LevelNo) index--;
        list.Insert(index, record);
    }

    private static bool IsRounds(string theme) => theme is nameof(TournamentType.Level_5) or nameof(TournamentType.Level_10);
}
