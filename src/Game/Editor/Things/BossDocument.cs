namespace Pelloria.Game;

/// <summary>
/// Writes the two bosses and their attacks into a level's document. <see cref="TextElements"/> and
/// <see cref="ChanceDocument"/> read them.
/// </summary>
internal static class BossDocument
{
    /// <summary>Writes how strong the bosses are, how often they attack, and how much rockets hurt them.</summary>
    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        if (level.HasFirstBoss)
        {
            document.Add("BossAttackInterval", level.FirstBossAttackIntervals);
            document.Add("bossHealthCount", level.FirstBossHealth);
        }

        if (level.HasSecondBoss)
        {
            document.Add("BossAttackInterval2", level.SecondBossAttackIntervals);
            document.Add("bossHealthCount2", level.SecondBossHealth);
        }

        if (level.HasSmallRocketDamage)
            document.Add("rocket2x2Health", level.SmallRocketDamage);
        if (level.HasLargeRocketDamage)
            document.Add("rocket3x3Health", level.LargeRocketDamage);
    }

    internal static void WriteSecondAttacks(WrittenDocument document, EditorLevel level)
    {
        if (level.HasSecondBossAttacks && level.SmallYetis.IsOn)
        {
            document.Add("smallYetiMoveCount", level.SmallYetiIntervals);
            document.Add("yetiHealthToReduce", level.SmallYetiDamage);
        }

        ChanceDocument.Write(document, ChanceLists.SecondBoss, level);
    }
}
