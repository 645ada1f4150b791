using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists the episodes of the road, each with forty levels. Those that are published after release join them later.
/// </summary>
public sealed partial class UserProfile
{
    private readonly List<EpisodeLevels> episodes = [];

    /// <summary>
    /// The episodes of the road, in their order: those of this build, and those that were added later.
    /// </summary>
    public IReadOnlyList<EpisodeLevels> Episodes => episodes;

    /// <summary>Number of the last episode.</summary>
    public int EpisodeCount => episodes.Count == 0 ? 0 : episodes[^1].Number;

    /// <summary>Episodes that come with this build.</summary>
    public int BuiltInEpisodeCount { get; internal set; }

    /// <summary>Levels that come with this build.</summary>
    internal int BuiltInLevelCount { get; private set; }

    private void ReadEpisodeTable()
    {
        var table = GameData.Load<EpisodeTable>("EpisodeLastLevels");
        if (table is null)
        {
            Log.Error("The episode table \"EpisodeLastLevels\" is missing");
            return;
        }

        foreach (var episode in table.EpisodeLevels)
            AddEpisode(episode);
        (BuiltInEpisodeCount, BuiltInLevelCount) = (EpisodeCount, TotalLevels);
    }

    /// <summary>Makes the road longer by an episode.</summary>
    internal void AddEpisode(EpisodeLevels episode)
    {
        episodes.Add(episode);
        SetTotalLevels(episode.LastLevel);
    }

    /// <summary>The episode of a level; 0 if it lies behind the last one.</summary>
    /// <param name="eventName">The event that the level belongs to, which has only one episode; empty for a level of
    /// the road.</param>
    public int GetEpisodeNumber(int levelNumber, string eventName = "")
    {
        if (eventName.Length > 0 && !GameEditor.IsMakingLevels)
            return 1;
        return episodes.Find(e => e.LastLevel >= levelNumber)?.Number ?? 0;
    }
}
