using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses whether a player gets the usual form of a level or an easier one, by lost tries and by days of playing. The
/// game does not use this: <see cref="LevelReader.ChooseSource"/> decides by a simpler rule.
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
        var form = Choose(levelNumber);
        var now = Clock.Utc;
        var wasPlayedYesterday = (now - DateOf(LastPlayed, levelNumber)).Days == 1;
        if (wasPlayedYesterday)
            Settings.SetInt(Key(PlayingDays, levelNumber), Settings.GetInt(Key(PlayingDays, levelNumber)) + 1);
        Settings.SetText(Key(LastPlayed, levelNumber), DateText.Write(now));
        return form;
    }

    private LevelType Choose(int levelNumber)
    {
        var episode = GetEpisodeFromLevel(levelNumber);
        var rules = AddedEpisodes.Find(episode)?.AlternateRules
            ?? Rules.alternateLevelData.ElementAtOrDefault(episode - 1);
        if (rules is null || !LevelNumbers.In(rules.LevelNos).Contains(levelNumber))
            return LevelType.Regular;

        var lost = GetRetryCount(levelNumber);
        var seldom = rules.alternate_NonDailyPlaying;
        var form =
            GetDaysSinceFirstTry(levelNumber) >= seldom.loadLevelAfterDay && !IsPlayedDaily(levelNumber)
                ? FormAt(lost >= 1 && IsMultiple(lost, seldom.loadLevelInterval))
                : ByLostTries(rules.alternateEasyLevels, levelNumber, lost);
        if (
            episode == 1
            && levelNumber == MediumPlusLevel
            && GetRetryCountForRange(1, MediumPlusLevel - 1) <= MostLostBefore
            && GetRetryCountForLevelType(levelNumber, LevelType.MediumPlus) <= MostMediumPlus
        )
            form = LevelType.MediumPlus;
        if (lost == 0 && !Settings.Has(Key(StartDate, levelNumber)))
            Settings.SetText(Key(StartDate, levelNumber), DateText.Write(Clock.Utc));
        if (form == LevelType.MediumPlus)
            Settings.SetInt(Key(MediumPlusCount, levelNumber), GetRetryCountForLevelType(levelNumber, form) + 1);
        return form;
    }

    private LevelType ByLostTries(AlternateEasyLevels rules, int levelNumber, int lost)
    {
        if (lost < 1)
            return LevelType.Regular;
        var (counts, interval) =
            UserProfile.GetPurchasedCoins() > 0
                ? (rules.AlternateLoadStaticCount_Paying, rules.AlternateLoadInterval_Paying)
                : (rules.AlternateLoadStaticCount, rules.AlternateLoadInterval);
        List<int> at = [.. LevelNumbers.In(counts)];
        var daily = rules.superAlternate_DailyPlaying;
        if (
            IsPlayedDaily(levelNumber)
            && GetDaysSinceFirstTry(levelNumber) >= daily.loadLevelAfterDay
            && IsMultiple(lost, daily.loadLevelInterval)
        )
            return LevelType.SuperEasy;
        return FormAt(at.Contains(lost) || (at is [.., var last] && lost > last && IsMultiple(lost - last, interval)));
    }

    private static LevelType FormAt(bool isAlternate) => isAlternate ? LevelType.Alternate : LevelType.Regular;

    private static bool IsMultiple(int number, int interval) => interval != 0 && number % interval == 0;

    // ---- What the choice is made by ----

    public int GetEpisodeFromLevel(int levelNumber) => UserProfile.Instance.GetEpisodeNumber(levelNumber, "");

    /// <summary>Lost tries at the level.</summary>
    public int GetRetryCount(int levelNumber) =>
        UserProfile.Instance.GetLevelRecord(levelNumber, UserProfile.PlayedEventName)?.LevelRetry ?? 0;

    /// <summary>Days since the first try; a part of a day counts as one.</summary>
    public int GetDaysSinceFirstTry(int levelNumber) =>
        (int)Math.Ceiling((Clock.Utc - DateOf(StartDate, levelNumber)).TotalDays);

    public bool IsPlayedDaily(int levelNumber) =>
        (Clock.Utc - DateOf(StartDate, levelNumber)).Days <= Settings.GetInt(Key(PlayingDays, levelNumber));

    public int GetRetryCountForRange(int startLevel, int endLevel) =>
        Records(startLevel, endLevel).Sum(record => record.LevelRetry);

    public int GetRetryCountForLevelType(int levelNumber, LevelType levelType) =>
        levelType == LevelType.MediumPlus ? Settings.GetInt(Key(MediumPlusCount, levelNumber)) : 0;

    public bool IsLevelRangeCompletedWithMinMoves(int startLevel, int endLevel, int minRemainMoveInEachLevel) =>
        Records(startLevel, endLevel).All(record => record.RemainingMoves >= minRemainMoveInEachLevel);

    private static IEnumerable<LevelRecord> Records(int first, int last) =>
        UserProfile.LevelRecords.Where(record => record.LevelNo >= first && record.LevelNo <= last);

    private static string Key(string name, int levelNumber) =>
        name + levelNumber.ToString(CultureInfo.InvariantCulture);

    /// <summary>Now, when nothing is stored yet.</summary>
    private static DateTime DateOf(string name, int levelNumber) =>
        Settings.Has(Key(name, levelNumber)) ? DateText.Read(Settings.GetText(Key(name, levelNumber))) : Clock.Utc;
}
