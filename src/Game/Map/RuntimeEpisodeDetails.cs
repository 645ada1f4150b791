namespace Pelloria.Game;

/// <summary>An episode that was added after release.</summary>
public sealed class RuntimeEpisodeDetails
{
    public int EpisodeNumber;

    /// <summary>After these levels there is a button to rate the game.</summary>
    public List<int> ReviewLevels = [];

    public AlternateLevelData AlternateLevelsDetails = new();
    public List<LevelDifficultiesData> LevelDifficultiesData = [];
}
