using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses whether a player gets the usual form of a level or an easier one, by lost tries and by days of playing. Only
/// other editions of the game ask: in this one, <see cref="LevelSource.OfCurrentLevel"/> decides by a simpler rule.
/// </summary>
public sealed class LevelFormChooser : Component
{
    /// <summary>
    /// The one level that can be harder than usual: a few times, for players who have hardly lost a level before it.
    /// </summary>
    private const int HarderLevel = 19,
        MostLostBefore = 1,
        MostHarderTries = 2;

    public static LevelFormChooser? Instance;

    public AlternateLevels Rules = new();

    /// <summary>Settings key: how often the harder level has been played in its harder form.</summary>
    private static string HarderTriesKey =>
        string.Create(CultureInfo.InvariantCulture, $"MP_Level_Count_{HarderLevel}");

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        Rules = GameData.Load<AlternateLevels>(nameof(AlternateLevels)) ?? new AlternateLevels();
    }

    /// <summary>Chooses the form in which the level is played now, and notes that it is played today.</summary>
    public LevelType BeginTry(int level)
    {
        var form = LevelType.Regular;
        if (FindRules(level) is { } rules)
        {
            form = ChooseForm(rules, level);
            if (LostTriesAt(level) == 0)
                LevelPlayDates.NoteFirstTry(level);
            if (form == LevelType.MediumPlus)
                Settings.CountUp(HarderTriesKey);
        }

        LevelPlayDates.NoteTry(level);
        return form;
    }

    /// <summary>The rules of the level's episode; null if the level has only its usual form.</summary>
    private EpisodeAlternateLevels? FindRules(int level)
    {
        var episode = UserProfile.Instance.Episodes.NumberOf(level, "");
        var rules = AddedEpisodes.Find(episode)?.AlternateRules ?? Rules.Episodes.ElementAtOrDefault(episode - 1);
        return rules is not null && LevelNumbers.In(rules.Levels).Contains(level) ? rules : null;
    }

    private static LevelType ChooseForm(EpisodeAlternateLevels rules, int level)
    {
        if (IsHarderFormDue(level))
            return LevelType.MediumPlus;

        var lostTries = LostTriesAt(level);
        if (lostTries < 1)
            return LevelType.Regular;

        var days = LevelPlayDates.DaysSinceFirstTry(level);
        var isTriedDaily = LevelPlayDates.IsTriedDaily(level);
        var occasional = rules.ForOccasionalPlayers;
        if (!isTriedDaily && days >= occasional.FirstDay)
            return AlternateIf(IsMultiple(lostTries, occasional.Interval));

        var daily = rules.ForOthers.ForDailyPlayers;
        if (isTriedDaily && days >= daily.FirstDay && IsMultiple(lostTries, daily.Interval))
            return LevelType.SuperEasy;
        return AlternateIf(IsEasierAfter(lostTries, rules.ForOthers));
    }

    private static bool IsHarderFormDue(int level)
    {
        if (level != HarderLevel || Settings.GetInt(HarderTriesKey) > MostHarderTries)
            return false;
        var lostBefore = LevelRecords
            .Road.Where(record => record.LevelNo < HarderLevel)
            .Sum(record => record.LevelRetry);
        return lostBefore <= MostLostBefore;
    }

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

    private static int LostTriesAt(int level) => LevelRecords.Find(level, UserProfile.PlayedEventName)?.LevelRetry ?? 0;

    /// <summary>Whether the player had at least so many moves left in each of these levels.</summary>
    public bool AreWonWithMovesLeft(int firstLevel, int lastLevel, int leastMoves) =>
        LevelRecords
            .Road.Where(record => record.LevelNo >= firstLevel && record.LevelNo <= lastLevel)
            .All(record => record.RemainingMoves >= leastMoves);
}
