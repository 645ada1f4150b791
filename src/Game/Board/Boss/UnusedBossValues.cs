namespace Pelloria.Game;

/// <summary>
/// Levels may say more about their boss than this edition of the game uses: how often his colours come, what rockets do
/// to him, and small yetis that help him. These checks read it and forget it, so that a level with a fault there is
/// refused in every edition.
/// </summary>
internal static class UnusedBossValues
{
    /// <param name="boss">How the names of the values end: "ForBoss" or "ForBoss2".</param>
    internal static void CheckColourChances(LevelDocument colours, string boss) =>
        _ = ColourShares.Read(colours, "ColorNo" + boss, "ColorProb" + boss);

    internal static void CheckRocketDamage(LevelDocument level)
    {
        _ = level.Int("rocket2x2Health", 0);
        _ = level.Int("rocket3x3Health", 0);
    }

    /// <param name="count">How many small yetis the level has. Levels write it as a number with decimals.</param>
    internal static void CheckSmallYetis(LevelDocument level, float count)
    {
        const string movesBetweenAttacks = "smallYetiMoveCount",
            damage = "yetiHealthToReduce";
        if (level.Has(movesBetweenAttacks))
        {
            var ofEachYeti = level.Texts(movesBetweenAttacks);
            for (var yeti = 0; yeti < count && yeti < ofEachYeti.Count; yeti++)
                _ = LevelText.Int(movesBetweenAttacks, ofEachYeti[yeti]);
        }

        if (level.Has(damage))
            _ = level.Number(damage);
    }
}
