using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What levels say about small yetis, which would stand on cells of the board. The game has none: the values are read,
/// but nothing comes of them.
/// </summary>
public sealed partial class Boss
{
    /// <summary>None ever comes. Creatures would not enter their cells.</summary>
    internal List<SceneObject> SmallYetis = [];

    private int smallYetiCount;

    /// <summary>For each, the moves between two of its attacks.</summary>
    private List<int> smallYetiIntervals = [];

    private float smallYetiDamage;

    /// <param name="count">Levels write it among percentages, so it can be a fraction. With 2.5, two yetis are counted,
    /// but three intervals are read.</param>
    internal void ReadSmallYetis(LevelDocument level, float count)
    {
        const string intervalsName = "smallYetiMoveCount",
            damageName = "yetiHealthToReduce";
        const int usualInterval = 5;
        if (level.Has(intervalsName))
        {
            smallYetiCount = (int)count;
            var written = level.Texts(intervalsName);
            for (var yeti = 0; yeti < count; yeti++)
            {
                var hasInterval = yeti < written.Count;
                smallYetiIntervals.Add(hasInterval ? LevelDocument.Int(intervalsName, written[yeti]) : usualInterval);
            }
        }

        if (level.Has(damageName))
            smallYetiDamage = level.Number(damageName);
    }
}
