using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The episodes of the road, each with forty levels: those of this build, and those that were published later.
/// </summary>
public sealed class EpisodeList
{
    private readonly List<EpisodeLevels> episodes = [];

    /// <summary>In the order of the road.</summary>
    public IReadOnlyList<EpisodeLevels> All => episodes;

    /// <summary>0 if there is no episode.</summary>
    public int LastNumber => episodes.Count == 0 ? 0 : episodes[^1].Number;

    /// <summary>Episodes that come with this build.</summary>
    public int BuiltInCount { get; internal set; }

    /// <summary>Levels that come with this build.</summary>
    internal int BuiltInLevelCount { get; private set; }

    /// <summary>Adds the episodes that come with this build.</summary>
    internal void ReadBuiltIn()
    {
        var table = GameData.Load<EpisodeTable>("EpisodeLastLevels");
        if (table is null)
        {
            Log.Error("The episode table \"EpisodeLastLevels\" is missing");
            return;
        }

        table.EpisodeLevels.ForEach(Add);
        (BuiltInCount, BuiltInLevelCount) = (LastNumber, UserProfile.TotalLevels);
    }

    /// <summary>Makes the road longer by an episode: <see cref="UserProfile.TotalLevels"/> grows with it.</summary>
    internal void Add(EpisodeLevels episode)
    {
        episodes.Add(episode);
        UserProfile.SetTotalLevels(episode.LastLevel);
    }

    /// <summary>The episode of a level; 0 if it lies behind the last one.</summary>
    /// <param name="eventName">The event that the level belongs to, which has only one episode; empty for a level of
    /// the road.</param>
    public int NumberOf(int level, string eventName = "")
    {
        if (eventName.Length > 0 && !GameEditor.IsMakingLevels)
            return 1;
        return episodes.Find(episode => episode.LastLevel >= level)?.Number ?? 0;
    }
}
