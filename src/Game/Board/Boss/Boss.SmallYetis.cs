using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Small yetis would stand on cells of the board. Levels may ask for some, so this is read, but the game has none.
/// </summary>
public sealed partial class Boss
{
    internal List<SceneObject> SmallYetis = [];
    private int smallYetiCount;
    private List<int> smallYetiIntervals = [];
    private float smallYetiDamage;

    internal void ReadSmallYetis(LevelDocument level, float count)
    {
        const int usualInterval = 5;
        if (level.Has("smallYetiMoveCount"))
        {
            var intervals = level.Texts("smallYetiMoveCount");
            smallYetiCount = (int)count;
            for (var i = 0; i < count; i++)
                smallYetiIntervals.Add(
                    i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : usualInterval
                );
        }

        if (level.Has("yetiHealthToReduce"))
            smallYetiDamage = level.Number("yetiHealthToReduce");
    }
}
