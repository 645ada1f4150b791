namespace Pelloria.Game;

/// <summary>
/// Reads what levels may say about their boss, but this edition of the game does not use: how often his colours come,
/// what rocket boxes do to him, and small yetis that would stand on the board. So a level with a fault in these values
/// is still refused.
/// </summary>
public sealed class UnusedBossValues : PartOfBoard
{
    private List<int> bossColourChances = [];
    private int smallRocketDamage;
    private int largeRocketDamage;
    private int smallYetiCount;
    private float smallYetiDamage;

    /// <summary>For each small yeti, the moves between two of its attacks.</summary>
    private List<int> smallYetiIntervals = [];

    /// <param name="boss">How the names of the values end: "ForBoss" or "ForBoss2".</param>
    internal void ReadColourChances(LevelDocument colours, string boss) =>
        bossColourChances = ColourShares.Read(colours, "ColorNo" + boss, "ColorProb" + boss);

    internal void ReadRocketDamage(LevelDocument level)
    {
        smallRocketDamage = level.Int("rocket2x2Health", smallRocketDamage);
        largeRocketDamage = level.Int("rocket3x3Health", largeRocketDamage);
    }

    /// <param name="count">
    /// Levels write it among percentages, so it can be a fraction. With 2.5, two yetis are counted, but three intervals
    /// are read.
    /// </param>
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
                smallYetiIntervals.Add(hasInterval ? LevelText.Int(intervalsName, written[yeti]) : usualInterval);
            }
        }

        if (level.Has(damageName))
            smallYetiDamage = level.Number(damageName);
    }
}
