namespace Pelloria.Game;

/// <summary>
/// Writes and reads the two bosses in a level's document: how strong they are, how often they attack, and how much
/// rockets hurt them. What they throw stands in the <see cref="ChanceLists"/>.
/// </summary>
internal static class BossDocument
{
    private const string FirstIntervals = "BossAttackInterval",
        FirstHealth = "bossHealthCount",
        SecondIntervals = "BossAttackInterval2",
        SecondHealth = "bossHealthCount2";

    /// <summary>
    /// How much a rocket takes from either boss. Only files keep this: the game has numbers of its own.
    /// </summary>
    private const string SmallRocketDamage = "rocket2x2Health",
        LargeRocketDamage = "rocket3x3Health";

    /// <summary>Of small yetis, which the game doesn't have.</summary>
    private const string SmallYetiIntervals = "smallYetiMoveCount",
        SmallYetiDamage = "yetiHealthToReduce";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (level.HasFirstBoss)
        {
            document.Add(FirstIntervals, level.FirstBossAttackIntervals);
            document.Add(FirstHealth, level.FirstBossHealth);
        }

        if (level.HasSecondBoss)
        {
            document.Add(SecondIntervals, level.SecondBossAttackIntervals);
            document.Add(SecondHealth, level.SecondBossHealth);
        }

        if (level.HasSmallRocketDamage)
            document.Add(SmallRocketDamage, level.SmallRocketDamage);
        if (level.HasLargeRocketDamage)
            document.Add(LargeRocketDamage, level.LargeRocketDamage);
    }

    /// <summary>Written apart, for documents have the attacks among the things, and the rest among the goals.</summary>
    internal static void WriteSecondAttacks(LevelDocumentBuilder document, EditorLevel level)
    {
        if (level.HasSecondBossAttacks && level.SmallYetis.IsOn)
        {
            document.Add(SmallYetiIntervals, level.SmallYetiIntervals);
            document.Add(SmallYetiDamage, level.SmallYetiDamage);
        }

        ChanceDocument.Write(document, ChanceLists.SecondBoss, level);
    }

    /// <summary>
    /// What the document doesn't say stays as in a new level. Whether there are bosses stands in the element
    /// "Objectives" (<see cref="LevelObjective"/>).
    /// </summary>
    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.FirstBossAttackIntervals = document.GetText(FirstIntervals, level.FirstBossAttackIntervals);
        level.FirstBossHealth = document.GetText(FirstHealth, level.FirstBossHealth);
        level.SecondBossAttackIntervals = document.GetText(SecondIntervals, level.SecondBossAttackIntervals);
        level.SecondBossHealth = document.GetText(SecondHealth, level.SecondBossHealth);

        level.HasSmallRocketDamage |= document.Has(SmallRocketDamage);
        level.SmallRocketDamage = document.GetText(SmallRocketDamage, level.SmallRocketDamage);
        level.HasLargeRocketDamage |= document.Has(LargeRocketDamage);
        level.LargeRocketDamage = document.GetText(LargeRocketDamage, level.LargeRocketDamage);

        level.SmallYetiIntervals = document.GetText(SmallYetiIntervals, level.SmallYetiIntervals);
        level.SmallYetiDamage = document.GetText(SmallYetiDamage, level.SmallYetiDamage);
    }
}
