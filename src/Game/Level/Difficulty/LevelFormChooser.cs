using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives players who lose a level often an easier form of it, by the rules in AlternateLevels.json, and a harder one to
/// some who never do. The telephone editions ask it before each try.
/// </summary>
public sealed class LevelFormChooser : Component
{
    /// <summary>The forms between which this class chooses.</summary>
    private const LevelType Usual = LevelType.Regular,
        Easier = LevelType.Alternate,
        Easiest = LevelType.SuperEasy,
        Harder = LevelType.MediumPlus;

    public AlternateLevels Rules = new();

    protected override void OnCreate() => Rules = GameData.Load<AlternateLevels>(nameof(AlternateLevels)) ?? Rules;

    /// <summary>Chooses the form in which the level is played now, and notes that it is played today.</summary>
    public LevelType BeginTry(int level)
    {
        var form = FindRules(level) is { } rules ? TakeForm(rules, level) : Usual;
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

    /// <summary>Chooses a form of the level, and notes what the next choice depends on.</summary>
    private static LevelType TakeForm(EpisodeAlternateLevels rules, int level)
    {
        var lostTries = LevelRecords.Find(level, UserProfile.PlayedEventName)?.LevelRetry ?? 0;
        if (lostTries == 0)
            LevelPlayDates.NoteFirstTry(level);
        if (HarderForm.TryTake(level))
            return Harder;
        return lostTries == 0 ? Usual : FormAfterLosses(rules, level, lostTries);
    }

    private static LevelType FormAfterLosses(EpisodeAlternateLevels rules, int level, int lostTries)
    {
        var days = LevelPlayDates.DaysBegunSinceFirstTry(level);
        var isTriedDaily = LevelPlayDates.IsTriedDaily(level);
        var forOccasional = rules.ForOccasionalPlayers;
        if (!isTriedDaily && days >= forOccasional.FirstDay)
            return EasierIf(forOccasional.IsDueAfter(lostTries));
        var easiest = rules.AfterTries.Easiest;
        if (isTriedDaily && days >= easiest.FirstDay && easiest.IsDueAfter(lostTries))
            return Easiest;

        var hasPaid = CoinTotal.Purchased.Count > 0;
        return EasierIf(rules.AfterTries.IsDueAfter(lostTries, hasPaid));

        static LevelType EasierIf(bool isDue) => isDue ? Easier : Usual;
    }
}
