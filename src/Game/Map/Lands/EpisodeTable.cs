namespace Pelloria.Game;

/// <summary>An episode: how many levels it has and which is its last.</summary>
public sealed class EpisodeLevels
{
    public int _episodeNumber;
    public int _totalLevelsInEpisode;
    public int _lastLevelNumber;

    public EpisodeLevels() { }

    public EpisodeLevels(int episodeNumber, int totalLevelsInEpisode, int lastLevelNumber)
    {
        _episodeNumber = episodeNumber;
        _totalLevelsInEpisode = totalLevelsInEpisode;
        _lastLevelNumber = lastLevelNumber;
    }
}

/// <summary>The episodes that come with this build, as content/data/EpisodeLastLevels holds them.</summary>
public sealed class EpisodeLastLevels
{
    public int TotalEpisodes;
    public List<EpisodeLevels> EpisodeLevels = [];
}
