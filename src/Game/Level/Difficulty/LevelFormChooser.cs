using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives players who lose a level often an easier form of it, by the rules in AlternateLevels.json, and a harder one to
/// some who never do. The telephone editions ask it before each try, the others choose by
/// <see cref="LevelSource.OfCurrentLevel"/>.
/// </summary>
public sealed class LevelFormChooser : Component
{
    public AlternateLevels Rules = new();

    protected override void OnCreate() => Rules = GameData.Load<AlternateLevels>(nameof(AlternateLevels)) ?? Rules;

    /// <summary>Chooses the form in which the level is played now, and notes that it is played today.</summary>
    public LevelType BeginTry(int level)
    {
        var rules = FindRules(level);
        var form = rules is null ? LevelType.Regular : ChooseForm(rules, level);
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
        var lostTries = LevelRecords.Find(level, UserProfile.PlayedEventName)?.LevelRetry ?? 0;
        if (lostTries == 0)
            LevelPlayDates.NoteFirstTry(level);
        if (HarderForm.TryTake(level))
            return LevelType.MediumPlus;
        if (lostTries == 0)
            return LevelType.Regular;

        var days = LevelPlayDates.DaysSinceFirstTry(level);
        var isTriedDaily = LevelPlayDates.IsTriedDaily(level);
        var (forOccasional, forDaily) = (rules.ForOccasionalPlayers, rules.ForOthers.ForDailyPlayers);
        if (!isTriedDaily && days >= forOccasional.FirstDay)
            return forOccasional.IsDueAfter(lostTries) ? LevelType.Alternate : LevelType.Regular;
        if (isTriedDaily && days >= forDaily.FirstDay && forDaily.IsDueAfter(lostTries))
            return LevelType.SuperEasy;

        var hasPaid = CoinTotal.Purchased.Count > 0;
        return rules.ForOthers.IsDueAfter(lostTries, hasPaid) ? LevelType.Alternate : LevelType.Regular;
    }
}
