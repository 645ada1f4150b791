namespace Pelloria.Game.Tests;

/// <summary>Where the road ends in this version. The next one may go further, so no test knows it by heart.</summary>
public static class LastEpisode
{
    private static readonly EpisodeTable Table = GameData.Load<EpisodeTable>("EpisodeLastLevels")!;

    public static int Number => Table.TotalEpisodes;

    public static int Level { get; } = Table.EpisodeLevels.Single(land => land.Number == Table.TotalEpisodes).LastLevel;

    /// <summary>
    /// The number of a level, so that tests can name the last ones: 0 is the last level, -1 the one before it.
    /// </summary>
    public static int LevelAt(int number) => number > 0 ? number : Level + number;
}
