namespace Pelloria.Game;

/// <summary>An episode that was added after release.</summary>
public sealed class RuntimeEpisodeDetails
{
    public int EpisodeNumber;
    public AlternateLevelData AlternateLevelsDetails = new();
    public List<LevelDifficultiesData> LevelDifficultiesData = [];
}
