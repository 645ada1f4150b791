namespace Pelloria.Game.Tests;

/// <summary>Where the road ends in this version. The next one may go further, so no test knows it by heart.</summary>
public static class LastEpisode
{
    private static readonly EpisodeTable Table = GameData.Load<EpisodeTable>("EpisodeLastLevels")!;

    public static int Number => Table.TotalEpisodes;

    public static int Level { get; } = Table.EpisodeLevels.Single(land => land.Number == Table.TotalEpisodes).LastLevel;

    /// <summary>Counts 0 and less from the last level on.</summary>
    public static int LevelAt(int number) => number > 0 ? number : Level + number;
}
