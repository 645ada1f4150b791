using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads HardLevels.json as the game starts. Episodes that are added later bring their own hard levels.
/// </summary>
public sealed class HardLevelLoader : Component
{
    protected override void OnStart()
    {
        var table = GameData.Load<HardLevelTable>("HardLevels") ?? new HardLevelTable();
        foreach (var level in table.Episodes.SelectMany(episode => LevelNumbers.In(episode.Levels)))
            HardLevels.AddToRoad(level);
    }
}
