/*
 * Grades levels by looking their numbers up in lists that share one difficulty. OnCreate has to
 * load the built-in table first; until then it is empty. Both queries append a runtime episode's
 * own lists behind that table, so in a single lookup the built-in grade wins, while the episode
 * query returns a level twice if two matching lists name it.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How hard the levels are meant to be.</summary>
public sealed class LevelDifficultiesGetter : Component
{
    public static LevelDifficultiesGetter? instance;

    public LevelDifficulties levelDifficultiesInfo = new();

    protected override void OnCreate()
    {
        // The first component created stays the shared one; a later one only fills its own table.
        if (instance == null) instance = this;
        levelDifficultiesInfo = GameData.Load<LevelDifficulties>(nameof(LevelDifficulties)) ?? new LevelDifficulties();
    }

    /// <summary>The first list that names the level decides; a level in no list counts as MediumPlus.</summary>
    public LevelDifficulty GetLevelDifficulty(int levelNo)
    {
        // 0 is only a filler here: with the flag off, AddedTo returns an empty list without
        // looking at the number.
        var episode = UserProfile.isRuntimeEpisode ? UserProfile.instance.GetEpisodeNumberFromLevelNumber(levelNo, "") : 0;
        return levelDifficultiesInfo.levelDifficultiesData.Concat(AddedTo(episode))
            .FirstOrDefault(grade => grade.Numbers.Contains(levelNo))?.levelDifficulty ?? LevelDifficulty.MediumPlus;
    }

    /// <summary>The harder levels of an episode, one record each.</summary>
    public List<LevelDifficultiesData> GetEpisodeDifficulty(int EpisodeNumber)
    {
        var size = UserProfile.EpisodeTotalLevels;
        // Level numbers run on across episodes, from 1: with a size of 20, episode 3 spans 41 to
        // 60.
        var (first, last) = (size * (EpisodeNumber - 1) + 1, size * EpisodeNumber);
        return [.. levelDifficultiesInfo.levelDifficultiesData.Concat(AddedTo(EpisodeNumber))
            .Where(grade => grade.levelDifficulty is LevelDifficulty.MediumPlus or LevelDifficulty.Hard)
            .SelectMany(grade => grade.Numbers.Where(level => level >= first && level <= last)
                .Select(level => new LevelDifficultiesData(level.ToString(CultureInfo.InvariantCulture), grade.levelDifficulty)))];
    }

    private static List<LevelDifficultiesData> AddedTo(int episode) => UserProfile.isRuntimeEpisode
        ? UpdateManager.instance.EpisodeDetails.Find(added => added.EpisodeNumber == episode)?.LevelDifficultiesData ?? []
        : [];
}
