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

    private void ReadSmallYetis(LevelDocument level)
    {
        const int usualInterval = 5;
        if (level.Has("smallYetiMoveCount"))
        {
            // The first percentage is also the number of yetis.
            var yetis = attackChances[0];
            var intervals = level.Texts("smallYetiMoveCount");
            smallYetiCount = (int)yetis;
            for (var i = 0; i < yetis; i++)
                smallYetiIntervals.Add(
                    i < intervals.Count ? LevelDocument.Int("smallYetiMoveCount", intervals[i]) : usualInterval
                );
        }

        if (level.Has("yetiHealthToReduce"))
            smallYetiDamage = level.Number("yetiHealthToReduce");
    }
}
