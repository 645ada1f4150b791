namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document which colours of sweets hurt the bosses, and how much.</summary>
internal static class BossDamageDocument
{
    private static readonly ColourTable OfFirstBoss = new("ColorToDisplayForBoss", "ForBoss"),
        OfSecondBoss = new("ColorToDisplayForBoss2", "ForBoss2");

    /// <summary>Says whose condition there is, "1" or "2". Nothing reads it, but levels that have it keep it.</summary>
    private const string FireCondition = "onfireCondition";

    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        if (level.HasFirstBossColours)
            OfFirstBoss.Write(document, level.FirstBossColours, colour => colour.Damage);
        if (level.HasSecondBossColours)
            OfSecondBoss.Write(document, level.SecondBossColours, colour => colour.Damage);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition)
            return;
        document.Add(FireCondition, level.HasFirstFireCondition ? "1" : "2");
        document.Add("totalMatchForOnFire", level.MatchesForFire);
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasFirstBossColours = OfFirstBoss.Read(document, level.FirstBossColours, SetDamage);
        level.HasSecondBossColours = OfSecondBoss.Read(document, level.SecondBossColours, SetDamage);
        if (!document.Has(FireCondition))
            return;
        level.HasFirstFireCondition = document.Text(FireCondition) == "1";
        level.HasSecondFireCondition = !level.HasFirstFireCondition;

        static void SetDamage(HurtingColour colour, string damage) => colour.Damage = damage;
    }
}
