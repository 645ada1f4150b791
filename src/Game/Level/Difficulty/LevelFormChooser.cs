using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives players who lose a level often an easier form of it, by the rules in AlternateLevels.json, and a harder one to
/// some who hardly ever do. Only telephone editions ask it, before each try.
/// </summary>
public sealed class LevelFormChooser : Component
{
    /// <summary>The forms between which this class chooses.</summary>
    private const LevelType DefaultForm = LevelType.Regular,
        Easier = LevelType.Alternate,
        Easiest = LevelType.SuperEasy,
        Harder = LevelType.MediumPlus;

    public AlternateLevels AlternateRules = new();

    protected override void OnCreate() =>
        AlternateRules = GameData.Load<AlternateLevels>(nameof(AlternateLevels)) ?? AlternateRules;

    /// <summary>Chooses the form in which the level is played now, and notes that it is played today.</summary>
    public LevelType StartAttempt(int level)
    {
        var form = FindRules(level) is { } rules ? ChooseForm(rules, level) : DefaultForm;
        LevelPlayDates.RecordAttempt(level);
        return form;
    }

    /// <summary>The rules of the level's episode; null if the level has only its usual form.</summary>
    private EpisodeAlternateLevels? FindRules(int level)
    {
        var episode = UserProfile.Instance.Episodes.NumberOf(level, "");
        var rules = AddedEpisodes.Find(episode)?.AlternateRules
            ?? AlternateRules.Episodes.ElementAtOrDefault(episode - 1);
        return rules is not null && LevelNumbers.In(rules.Levels).Contains(level) ? rules : null;
    }

    /// <summary>Chooses a form of the level, and notes what the next choice depends on.</summary>
    private static LevelType ChooseForm(EpisodeAlternateLevels rules, int level)
    {
        var lostTries = LevelRecords.Find(level, UserProfile.PlayedEventName)?.LevelRetry ?? 0;
        if (lostTries == 0)
            LevelPlayDates.RecordFirstAttempt(level);
        if (HarderForm.TryUse(level))
            return Harder;
        return lostTries == 0 ? DefaultForm : FormAfterLosses(rules, level, lostTries);
    }

    /// <summary>
    /// There is one rule for players who let days pass, one for those who come back each day and still have not won,
    /// and one for all others. The first that fits decides.
    /// </summary>
    private static LevelType FormAfterLosses(EpisodeAlternateLevels rules, int level, int lostTries)
    {
        var days = LevelPlayDates.DaysSinceFirstAttempt(level);
        var isPlayedDaily = LevelPlayDates.IsPlayedDaily(level);
        var occasionalRules = rules.ForOccasionalPlayers;
        if (!isPlayedDaily && days >= occasionalRules.FirstDay)
            return EasierIf(occasionalRules.IsDueAfter(lostTries));
        var easiestRules = rules.AfterTries.Easiest;
        if (isPlayedDaily && days >= easiestRules.FirstDay && easiestRules.IsDueAfter(lostTries))
            return Easiest;

        var hasPaid = CoinTotal.Purchased.Count > 0;
        return EasierIf(rules.AfterTries.IsDueAfter(lostTries, hasPaid));

        static LevelType EasierIf(bool isDue) => isDue ? Easier : DefaultForm;
    }
}
