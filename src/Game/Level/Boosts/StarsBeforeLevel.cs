using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows in the window before a level how many stars the player has already won in it.</summary>
internal static class StarsBeforeLevel
{
    private const int Stars = 3;

    /// <param name="row">Has the places "star-1" to "star-3".</param>
    /// <param name="newestLevel">The last level that the player has reached.</param>
    internal static void Show(SceneObject row, int level, int newestLevel)
    {
        var won = CountWon(level, newestLevel);
        for (var star = 1; star <= Stars; star++)
            row.Require($"star-{star}/star-active").LocalScale = star <= won ? Vector3.One : Vector3.Zero;
    }

    private static int CountWon(int level, int newestLevel)
    {
        var records = UserProfile.PlayedEventName.Length > 0 ? EventLevels.Records : LevelRecords.Road;
        if (records.Find(one => one.LevelNo == level) is not { } record)
            return 0;
        // A level before the newest one has been won, whatever its record says, and a win brings one star at least.
        return record.LevelStar == 0 && level < newestLevel ? 1 : record.LevelStar;
    }
}
