namespace Pelloria.Game.Tests;

/// <summary>Where the road ends in this version. The next one may go further, so no test knows it by heart.</summary>
internal static class LastLand
{
    private static readonly EpisodeLastLevels Table = GameData.Load<EpisodeLastLevels>("EpisodeLastLevels")!;

    internal static int Number => Table.TotalEpisodes;

    internal static int Level { get; } = Table.EpisodeLevels.Single(land => land._episodeNumber == Table.TotalEpisodes)._lastLevelNumber;

    /// <summary>Counts 0 and less from the last level on.</summary>
    internal static int LevelAt(int number) => number > 0 ? number : Level + number;
}
