using System.Globalization;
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
        foreach (var level in table.Episodes.SelectMany(episode => episode.Levels.Split(',')))
        {
            // The file may be written by hand or come from the server. A slip in one number must not cost the others.
            if (int.TryParse(level, CultureInfo.InvariantCulture, out var number))
                HardLevels.AddToRoad(number);
        }
    }
}
