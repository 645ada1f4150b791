/*
 * Chooses the form of a level from the rules of its episode, the lost tries and the days on which
 * the player came back. GetLevelType lets Choose decide first and only then updates the play
 * dates, so a choice rests on what earlier tries have stored. A call can raise stored counters, so
 * a second one for the same try can change later choices.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A finer rule for the form of a level, by lost tries and days of playing. It is not used: <see cref="LevelReader.ChooseSource"/> decides.
/// </summary>
public sealed class LevelLoader : Component
{
    /// <summary>
    /// The number of the level follows, as in "Level_Start_Date_19". LevelPlayDates uses the first
    /// three beginnings too, so both classes read and change the same stored values.
    /// </summary>
    private const string StartDate = "Level_Start_Date_", LastPlayed = "Level_Last_Played_", PlayingDays = "PlayingDays_Level_",
        MediumPlusCount = "MP_Level_Count_";

    /// <summary>The one level that can be a little harder, for those who have hardly lost before it.</summary>
    private const int MediumPlusLevel = 19, MostLostBefore = 1, MostMediumPlus = 2;

    public static LevelLoader? instance;

    public AlternateLevels alternateLevelsInfo = new();

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
        alternateLevelsInfo = GameData.Load<AlternateLevels>(nameof(AlternateLevels)) ?? new AlternateLevels();
    }

    public LevelType GetLevelType(int levelNo)
    {
        var form = Choose(levelNo);
        var now = Clock.Utc;
        // Days drops the part of a day, so a gap of 30 hours counts as a return, but 5 or 50 hours
        // do not. The last date may be overwritten only after this test, or the gap would be nil.
        if ((now - DateOf(LastPlayed, levelNo)).Days == 1) Settings.SetInt(Key(PlayingDays, levelNo), Settings.GetInt(Key(PlayingDays, levelNo)) + 1);
        Settings.SetText(Key(LastPlayed, levelNo), DateText.Write(now));
        return form;
    }

    private LevelType Choose(int levelNo)
    {
        var episode = getEpisodeFromLevel(levelNo);
        var rules = UserProfile.isRuntimeEpisode
            ? UpdateManager.instance.EpisodeDetails.Find(added => added.EpisodeNumber == episode)?.AlternateLevelsDetails
            : alternateLevelsInfo.alternateLevelData.ElementAtOrDefault(episode - 1);
        // A level that is not listed leaves here, before a start date or a MediumPlus count is
        // stored for it.
        if (rules is null || !LevelNumbers.In(rules.LevelNos).Contains(levelNo)) return LevelType.Regular;

        var lost = getRetryCount(levelNo);
        var seldom = rules.alternate_NonDailyPlaying;
        // Zero is a multiple of any interval but 0, hence the test for at least one lost try. With
        // an interval of 3, Alternate comes at 3, 6 and 9.
        var form = levelPlayingDays(levelNo) >= seldom.loadLevelAfterDay && !isDailyPlaying(levelNo)
            ? FormAt(lost >= 1 && IsMultiple(lost, seldom.loadLevelInterval))
            : ByLostTries(rules.alternateEasyLevels, levelNo, lost);
        // Replaces whatever was chosen above. The count goes up below at each such choice, so 0, 1
        // and 2 pass and a fourth choice is refused.
        if (episode == 1 && levelNo == MediumPlusLevel && getRetryCountForRange(1, MediumPlusLevel - 1) <= MostLostBefore
            && getRetryCountForLevelType(levelNo, LevelType.MediumPlus) <= MostMediumPlus) form = LevelType.MediumPlus;
        if (lost == 0 && !Settings.Has(Key(StartDate, levelNo))) Settings.SetText(Key(StartDate, levelNo), DateText.Write(Clock.Utc));
        if (form == LevelType.MediumPlus) Settings.SetInt(Key(MediumPlusCount, levelNo), getRetryCountForLevelType(levelNo, form) + 1);
        return form;
    }

    private LevelType ByLostTries(AlternateEasyLevels rules, int levelNo, int lost)
    {
        if (lost < 1) return LevelType.Regular;
        var (counts, interval) = UserProfile.GetPurchasedGold() > 0
            ? (rules.AlternateLoadStaticCount_Paying, rules.AlternateLoadInterval_Paying)
            : (rules.AlternateLoadStaticCount, rules.AlternateLoadInterval);
        List<int> at = [.. LevelNumbers.In(counts)];
        var daily = rules.superAlternate_DailyPlaying;
        if (isDailyPlaying(levelNo) && levelPlayingDays(levelNo) >= daily.loadLevelAfterDay && IsMultiple(lost, daily.loadLevelInterval))
            return LevelType.SuperEasy;
        // With counts "2,5,8" and an interval of 3, Alternate comes at 2, 5, 8, 11 and 14 lost
        // tries: past the last listed count the interval takes over. Without a listed count the
        // form stays Regular.
        return FormAt(at.Contains(lost) || (at is [.., var last] && lost > last && IsMultiple(lost - last, interval)));
    }

    private static LevelType FormAt(bool isAlternate) => isAlternate ? LevelType.Alternate : LevelType.Regular;

    /// <summary>
    /// An interval of 0 means never; without the test it would divide by zero.
    /// </summary>
    private static bool IsMultiple(int number, int interval) => interval != 0 && number % interval == 0;

    // ---- What the choice is made by ----

    public int getEpisodeFromLevel(int levelNo) => UserProfile.instance.GetEpisodeNumberFromLevelNumber(levelNo, "");

    /// <summary>Lost tries at the level.</summary>
    public int getRetryCount(int levelNo) =>
        UserProfile.instance.GetLevelData(levelNo, UserProfile.instance.GetCurrentRunningSpecialTheme())?.LevelRetry ?? 0;

    /// <summary>Days since the first try; a part of a day counts as one.</summary>
    public int levelPlayingDays(int levelNo) => (int)Math.Ceiling((Clock.Utc - DateOf(StartDate, levelNo)).TotalDays);

    /// <summary>
    /// Compares whole days, unlike levelPlayingDays: 25 hours after the first try are 1 here and 2
    /// there.
    /// </summary>
    public bool isDailyPlaying(int levelNo) => (Clock.Utc - DateOf(StartDate, levelNo)).Days <= Settings.GetInt(Key(PlayingDays, levelNo));

    public int getRetryCountForRange(int startLevel, int endLevel) => Records(startLevel, endLevel).Sum(record => record.LevelRetry);

    public int getRetryCountForLevelType(int levelNo, LevelType levelType) =>
        levelType == LevelType.MediumPlus ? Settings.GetInt(Key(MediumPlusCount, levelNo)) : 0;

    /// <summary>
    /// Only levels with a record are checked; if the range has none, the answer is true.
    /// </summary>
    public bool isLevelRangeCompletedWithMinMoves(int startLevel, int endLevel, int minRemainMoveInEachLevel) =>
        Records(startLevel, endLevel).All(record => record.RemainingMoves >= minRemainMoveInEachLevel);

    private static IEnumerable<LevelData> Records(int first, int last) =>
        UserProfile.LevelDetails.Where(record => record.LevelNo >= first && record.LevelNo <= last);

    private static string Key(string name, int levelNo) => name + levelNo.ToString(CultureInfo.InvariantCulture);

    /// <summary>Now, when nothing is stored yet.</summary>
    private static DateTime DateOf(string name, int levelNo) =>
        Settings.Has(Key(name, levelNo)) ? DateText.Read(Settings.GetText(Key(name, levelNo))) : Clock.Utc;
}
