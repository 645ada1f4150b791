using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level records in the game: best results, counters, what is unlocked. A non-empty level type means special
/// content with records of its own.
/// </summary>
public sealed partial class UserProfile
{
    public enum UpdatedLevelDataField
    {
        TotalCoinsSpend = 0,
        TotalUsedBoostPower = 1,
        MultipalRescue = 2,
        TotalSuccessRescue = 3,
        TotalUsedInGamePower = 4,
        RocketPop = 5,
        HammerPower = 6,
        BombPower = 7,
        ThreeMoves = 8,
        FillTray = 9,
        RainbowPower = 10,
        RocketBoxPower = 11,
        BombPlusStripe = 12,
        CookieBreaker = 13,
        LifeCoinSpent = 14,
        FreeRescue = 15,
        TotalAdSeen = 16,
    }

    private static List<LevelData> _levelDetails = [];
    private static int _lastUnlokedLevel;
    private static int _CurrentLevel = 1;
    private static int _TotalLevels = 2120;

    /// <summary>Levels unlocked for testers; none in the game.</summary>
    public int UnlockTemporaryLevelCount;

    /// <summary>Sorted by level number.</summary>
    public static List<LevelData> LevelDetails => _levelDetails;

    public static int LastUnlokedLevel => _lastUnlokedLevel;

    /// <summary>Players open the road level by level. Makers of levels try out any of them.</summary>
    public static bool IsOpen(int level) => level <= LastUnlokedLevel || GameEditor.withCreator;

    /// <summary>
    /// The level being played, or about to be. Levels of events have the same numbers as those of the road: whoever keeps something
    /// under the number, or looks it up, asks <see cref="RunningEvent"/> first.
    /// </summary>
    public static int CurrentLevel => _CurrentLevel;

    public static int TotalLevels => _TotalLevels;

    public static void SetCurrentLevel(int levelNo) => _CurrentLevel = levelNo;

    /// <summary>No new level is left, until another land is published.</summary>
    public static bool HasWonAll => LastUnlokedLevel == TotalLevels && instance.GetLevelData(TotalLevels, "") is { LevelScore: >= 1 };

    public static void SetTotalLevel(int levelNo) => _TotalLevels = levelNo;

    public static void SetLastUnlokedLevel(int levelNo)
    {
        _lastUnlokedLevel = levelNo;
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.SetTitleText();
    }

    public LevelData? GetLevelData(int levelNumber, string LevelType) => LevelType.Length == 0
        ? _levelDetails.Find(r => r.LevelNo == levelNumber)
        : _ThemelevelDetails.Find(r => r.LevelNo == levelNumber && r.Theme == LevelType);

    /// <summary>Lost tries of the newest level.</summary>
    internal int LastLevelRetry => GetLevelData(_lastUnlokedLevel, "")?.LevelRetry ?? 0;

    /// <summary>Stores a result. Stars, score, moves left and tries never get worse; the rest is taken as it is.</summary>
    public void UpdateLevelData(LevelData record, bool doSaveXML, string LevelType)
    {
        var list = LevelType.Length == 0 ? _levelDetails : _ThemelevelDetails;
        var old = GetLevelData(record.LevelNo, LevelType);
        if (old is null)
        {
            record.status = 1;
            if (LevelType.Length > 0 && GetCurrentRunningSpecialTheme() is var running && IsRounds(running)) record.Theme = running;
            Insert(list, record);
            AddNewDataToXML(record, doSaveXML, LevelType);
            return;
        }

        record.FB_Id = FacebookManager.instance.MeId;
        record.LevelStar = Math.Max(record.LevelStar, old.LevelStar);
        record.LevelScore = Math.Max(record.LevelScore, old.LevelScore);
        record.RemainingMoves = Math.Max(record.RemainingMoves, old.RemainingMoves);
        record.LevelRetry = Math.Max(record.LevelRetry, old.LevelRetry);
        record.status = 1;
        list[list.IndexOf(old)] = record;
        UpdateXmlData(record, doSaveXML, LevelType);
    }

    /// <summary>Opens the level after one that was won, if there is one and it is closed.</summary>
    public void UnlockLevelAfter(int level, string LevelType)
    {
        var next = level + 1;
        if (level == (LevelType.Length > 0 ? _TotalThemeLevles : _TotalLevels) || GetLevelData(next, LevelType) is not null) return;
        CreatenodeWithDefaultValue(next, LevelType);
        if (LevelType.Length == 0 && GetLevelData(next, "") is { } record) Moments.LevelUnlocked(record);
    }

    /// <summary>The newest level becomes the one after the level just won.</summary>
    /// <returns>Whether there is a new one.</returns>
    public bool GoOnAfter(int level, string LevelType)
    {
        UnlockLevelAfter(level, LevelType);
        if (LevelType.Length > 0)
        {
            if (level != _Theme_lastUnlokedLevel || level >= _TotalThemeLevles) return false;
            SetThemeLastUnlokedLevel(level + 1);
            return true;
        }

        if (level < _lastUnlokedLevel || level >= _TotalLevels) return false;
        SetLastUnlokedLevel(level + 1);
        return true;
    }

    /// <summary>Makes the record of a level that has none yet.</summary>
    public void CreatenodeWithDefaultValue(int LevelNumber, string LevelType)
    {
        if (LevelType.Length > 0)
        {
            if (GameEditor.withCreator || _ThemelevelDetails.Exists(r => r.LevelNo == LevelNumber)) return;
            var special = NewRecord(LevelNumber, LevelType);
            Insert(_ThemelevelDetails, special);
            AddNewDataToXML(special, true, LevelType);
            return;
        }

        if (_levelDetails.Exists(r => r.LevelNo == LevelNumber)) return;
        var record = NewRecord(LevelNumber, LevelType);
        Insert(_levelDetails, record);
        AddNewDataToXML(record, true, LevelType);
    }

    /// <summary>Counts a lost try, in record and file, until the level is won for the first time.</summary>
    public void UpdateRetryCount(int LevelNumber, string LevelType)
    {
        if (GameEditor.withCreator) return;
        if (FindRow(LevelNumber, LevelType) is null) CreatenodeWithDefaultValue(LevelNumber, LevelType);
        if (FindRow(LevelNumber, LevelType) is not { } row) return;
        var stored = LevelRecordFormat.Read(row);
        if (stored.LevelScore != 0) return;
        row.SetAttributeValue(nameof(LevelData.LevelRetry), stored.LevelRetry + 1);
        if (GetLevelData(LevelNumber, LevelType) is { } record) record.LevelRetry = stored.LevelRetry + 1;
        SaveLevelFile(LevelType.Length > 0);
    }

    // ---- Counters of the newest level ----

    /// <summary>Adds the use of a power to its own column, if it has one, and to that of all boosts or of all in the bar.</summary>
    public void CountUse(int power)
    {
        if (CountedRecord is not { } record) return;
        Count(record, Power.Of(power)!, 1);
        Keep(record);
    }

    private void Count(LevelData record, Power power, int count)
    {
        if (power.Column is { } column)
        {
            var parts = column.Get(record).Split('_');
            var used = parts.Length > 1 ? parts[1].TryParseInt(0) : 0;
            column.Set(record, $"{GetPowerCount(power.Id)}_{used + count}");
        }

        if (!power.IsInTotals) return;
        if (power.Boost is not null) record.TotalUsedBoostPower += count;
        else record.TotalUsedInGamePower += count;
    }

    /// <summary>Adds to a counter of the last unlocked level, which need not be the one being played.</summary>
    public void UpdateLevelField(UpdatedLevelDataField field, int count)
    {
        if (CountedRecord is not { } record) return;
        if (Array.Find(Power.All, one => one.Column?.Field == field) is { } power) Count(record, power, count);
        switch (field)
        {
            case UpdatedLevelDataField.TotalCoinsSpend:
                record.TotalCoinsSpend += count;
                break;
            case UpdatedLevelDataField.MultipalRescue:
                record.MultipalRescue += count;
                break;
            case UpdatedLevelDataField.TotalSuccessRescue:
                record.TotalSuccessRescue += count;
                break;
            case UpdatedLevelDataField.LifeCoinSpent:
                record.LifeCoinSpent += count;
                break;
            case UpdatedLevelDataField.FreeRescue:
                record.FreeRescue += count;
                record.TotalAdSeen += count;
                break;
            case UpdatedLevelDataField.TotalAdSeen:
                record.TotalAdSeen += count;
                break;
        }

        Keep(record);
    }

    private LevelData? CountedRecord => GetCurrentRunningSpecialTheme().Length > 0 ? null : GetLevelData(_lastUnlokedLevel, "");

    private void Keep(LevelData record)
    {
        record.CoinBalance = CurrencyBalance;
        UpdateLevelData(record, true, "");
    }

    // ---- What the start and updates of the game need ----

    /// <summary>New levels have come: opens the next one to players who had finished the game.</summary>
    public void UpdateLevelIfCompelteAll()
    {
        const string beforeKey = "TotalLevelBeforeUpdate";
        var before = Settings.GetInt(beforeKey, 40);
        var seen = $"NewVersionWith{_TotalLevels}Levels";
        if (_lastUnlokedLevel == before && Settings.GetInt(seen) == 0 && GetLevelData(before, "") is { LevelScore: > 0 })
        {
            CreatenodeWithDefaultValue(before + 1, "");
            SetLastUnlokedLevel(before + 1);
        }

        Settings.SetInt(beforeKey, _TotalLevels);
        Settings.SetInt(seen, 1);
    }

    public void UpdateLevelXmlIfNeeded(bool doSaveXML) => FillGaps(_levelDetails, _TotalLevels, doSaveXML, "");

    public void UpdateThemeLevelXmlIfNeeded(bool doSaveXML, string LevelType)
    {
        if (!GameEditor.withCreator) FillGaps(_ThemelevelDetails, _TotalThemeLevles, doSaveXML, LevelType, true);
    }

    /// <summary>Every level up to the highest has a record. A number from a damaged file must not call for millions.</summary>
    private void FillGaps(List<LevelData> list, int total, bool doSaveXML, string LevelType, bool theme = false)
    {
        var known = list.Select(r => r.LevelNo).ToHashSet();
        var highest = list.Count == 0 ? 0 : list[^1].LevelNo;
        var added = false;
        for (var number = 1; number < highest && number <= total; number++)
        {
            if (known.Contains(number)) continue;
            var record = EmptyRecord(number, LevelType);
            Insert(list, record);
            AddRow(record, theme, LevelType);
            added = true;
        }

        if (added && doSaveXML) SaveLevelFile(theme);
    }

    /// <summary>Back to level 1, for another account on this device.</summary>
    public void DeleteLevelData()
    {
        LevelRows(false).Remove();
        _levelDetails.Clear();
        CreatenodeWithDefaultValue(1, "");
        _levelDetails.Clear();
        _levelDetails.Add(EmptyRecord(1, ""));
        SaveLevelFile(false);
        SetLastUnlokedLevel(Math.Min(1, _TotalLevels));
    }

    /// <summary>Testers start with levels unlocked; players do not.</summary>
    public int UnlockTemporaryLevels()
    {
        UnlockTemporaryLevelCount = 0;
        return 0;
    }

    /// <summary>The record of a level that the player meets now; on the map it notes what they own.</summary>
    public LevelData NewRecord(int number, string LevelType)
    {
        var record = EmptyRecord(number, LevelType);
        if (LevelType.Length > 0) return record;
        record.CoinBalance = CurrencyBalance;
        foreach (var power in Power.All) power.Column?.Set(record, GetPowerCount(power.Id) + "_0");
        return record;
    }

    private LevelData EmptyRecord(int number, string LevelType) => new()
    {
        LevelNo = number,
        EpisodeNumber = GetEpisodeNumberFromLevelNumber(number, LevelType),
        Unique_Id = uniqueId,
        FB_Id = FacebookManager.instance.MeId,
        Theme = LevelType,
    };

    /// <summary>Keeps the list sorted; a record comes after those of the same number.</summary>
    private static void Insert(List<LevelData> list, LevelData record)
    {
        var index = list.Count;
        while (index > 0 && list[index - 1].LevelNo > record.LevelNo) index--;
        list.Insert(index, record);
    }

    private static bool IsRounds(string theme) => theme is nameof(TournamentTypes.Level_5) or nameof(TournamentTypes.Level_10);
}
