using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses whether a player gets the usual form of a level or an easier one, by lost tries and by days of playing. The
/// game does not use this: <see cref="LevelSource.OfCurrentLevel"/> decides by a simpler rule.
/// </summary>
public sealed class LevelFormChooser : Component
{
    /// <summary>Beginnings of settings keys; the number of the level follows.</summary>
    private const string StartDate = "Level_Start_Date_",
        LastPlayed = "Level_Last_Played_",
        PlayingDays = "PlayingDays_Level_",
        MediumPlusCount = "MP_Level_Count_";

    /// <summary>
    /// The one level that can be harder than usual: a few times, for players who have hardly lost a level before it.
    /// </summary>
    private const int MediumPlusLevel = 19,
        MostLostBefore = 1,
        MostMediumPlus = 2;

    public static LevelFormChooser? Instance;

    public AlternateLevels Rules = new();

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        Rules = GameData.Load<AlternateLevels>(nameof(AlternateLevels)) ?? new AlternateLevels();
    }

    /// <summary>Chooses the form in which the level is played now, and notes that it is played today.</summary>
    public LevelType GetLevelType(int levelNumber)
    {
        var form = LevelType.Regular;
        if (FindRules(levelNumber) is { } rules)
        {
            form = ChooseForm(rules, levelNumber);
            NoteFirstTry(levelNumber);
            if (form == LevelType.MediumPlus)
                Settings.CountUp(Key(MediumPlusCount, levelNumber));
        }

        NotePlayedToday(levelNumber);
        return form;
    }

    // ---- The choice ----

    /// <summary>The rules of the level's episode; null if the level has only its usual form.</summary>
    private EpisodeAlternateLevels? FindRules(int levelNumber)
    {
        var episode = GetEpisodeFromLevel(levelNumber);
        var rules = AddedEpisodes.Find(episode)?.AlternateRules ?? Rules.Episodes.ElementAtOrDefault(episode - 1);
        return rules is not null && LevelNumbers.In(rules.Levels).Contains(levelNumber) ? rules : null;
    }

    private LevelType ChooseForm(EpisodeAlternateLevels rules, int levelNumber)
    {
        if (IsDueForMediumPlus(levelNumber))
            return LevelType.MediumPlus;

        var lostTries = GetRetryCount(levelNumber);
        if (lostTries < 1)
            return LevelType.Regular;

        var days = GetDaysSinceFirstTry(levelNumber);
        var isPlayedDaily = IsPlayedDaily(levelNumber);
        var occasional = rules.ForOccasionalPlayers;
        if (!isPlayedDaily && days >= occasional.FirstDay)
            return AlternateIf(IsMultiple(lostTries, occasional.Interval));

        var daily = rules.ForOthers.ForDailyPlayers;
        if (isPlayedDaily && days >= daily.FirstDay && IsMultiple(lostTries, daily.Interval))
            return LevelType.SuperEasy;
        return AlternateIf(IsEasierAfter(lostTries, rules.ForOthers));
    }

    private bool IsDueForMediumPlus(int levelNumber) =>
        levelNumber == MediumPlusLevel
        && GetRetryCountForRange(1, MediumPlusLevel - 1) <= MostLostBefore
        && GetRetryCountForLevelType(levelNumber, LevelType.MediumPlus) <= MostMediumPlus;

    /// <summary>
    /// With the list "2,5" and the interval 3, the easier form comes after 2, 5, 8, 11 ... lost tries.
    /// </summary>
    private static bool IsEasierAfter(int lostTries, AlternateEasyLevels rules)
    {
        var hasPaid = CoinTotal.Purchased.Count > 0;
        var list = hasPaid ? rules.LostTriesOfPayers : rules.LostTries;
        var interval = hasPaid ? rules.IntervalOfPayers : rules.Interval;

        List<int> counts = [.. LevelNumbers.In(list)];
        if (counts.Count == 0)
            return false;
        var beyondList = lostTries - counts[^1];
        return counts.Contains(lostTries) || (beyondList > 0 && IsMultiple(beyondList, interval));
    }

    private static LevelType AlternateIf(bool isEasier) => isEasier ? LevelType.Alternate : LevelType.Regular;

    private static bool IsMultiple(int number, int interval) => interval != 0 && number % interval == 0;

    // ---- What is noted for the next choice ----

    private void NoteFirstTry(int levelNumber)
    {
        if (GetRetryCount(levelNumber) == 0 && !Settings.Has(Key(StartDate, levelNumber)))
            Settings.SetText(Key(StartDate, levelNumber), DateText.Write(Clock.Utc));
    }

    private static void NotePlayedToday(int levelNumber)
    {
        var now = Clock.Utc;
        var wasPlayedYesterday = (now - DateOf(LastPlayed, levelNumber)).Days == 1;
        if (wasPlayedYesterday)
            Settings.CountUp(Key(PlayingDays, levelNumber));
        Settings.SetText(Key(LastPlayed, levelNumber), DateText.Write(now));
    }

    // ---- What the choice is made by ----

    public int GetEpisodeFromLevel(int levelNumber) => UserProfile.Instance.Episodes.NumberOf(levelNumber, "");

    /// <summary>Lost tries at the level.</summary>
    public int GetRetryCount(int levelNumber) =>
        LevelRecords.Find(levelNumber, UserProfile.PlayedEventName)?.LevelRetry ?? 0;

    /// <summary>Days since the first try; a part of a day counts as one.</summary>
    public int GetDaysSinceFirstTry(int levelNumber) =>
        (int)Math.Ceiling((Clock.Utc - DateOf(StartDate, levelNumber)).TotalDays);

    public bool IsPlayedDaily(int levelNumber) =>
        (Clock.Utc - DateOf(StartDate, levelNumber)).Days <= Settings.GetInt(Key(PlayingDays, levelNumber));

    public int GetRetryCountForRange(int startLevel, int endLevel) =>
        Records(startLevel, endLevel).Sum(record => record.LevelRetry);

    /// <summary>How often the level was played in this form. Only the harder one is counted.</summary>
    public int GetRetryCountForLevelType(int levelNumber, LevelType levelType) =>
        levelType == LevelType.MediumPlus ? Settings.GetInt(Key(MediumPlusCount, levelNumber)) : 0;

    /// <summary>Nothing in this edition calls it.</summary>
    public bool IsLevelRangeCompletedWithMinMoves(int startLevel, int endLevel, int minRemainMoveInEachLevel) =>
        Records(startLevel, endLevel).All(record => record.RemainingMoves >= minRemainMoveInEachLevel);

    private static IEnumerable<LevelRecord> Records(int first, int last) =>
        LevelRecords.Road.Where(record => record.LevelNo >= first && record.LevelNo <= last);

    private static string Key(string start, int levelNumber) =>
        start + levelNumber.ToString(CultureInfo.InvariantCulture);

    /// <summary>The stored date; now, if none is stored yet.</summary>
    private static DateTime DateOf(string keyStart, int levelNumber)
    {
        var key = Key(keyStart, levelNumber);
        return Settings.Has(key) ? DateText.Read(Settings.GetText(key)) : Clock.Utc;
    }
}
