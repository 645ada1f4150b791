namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document which colours of sweets hurt the bosses, and how much.</summary>
internal static class BossDamageDocument
{
    private static readonly ColourTable<HurtingColour> OfFirstBoss = new(
        "ColorToDisplayForBoss",
        "ColorNoForBoss",
        "ColorProbForBoss",
        colour => ref colour.Damage
    );

    private static readonly ColourTable<HurtingColour> OfSecondBoss = new(
        "ColorToDisplayForBoss2",
        "ColorNoForBoss2",
        "ColorProbForBoss2",
        colour => ref colour.Damage
    );

    /// <summary>Says whose condition there is, "1" or "2". Nothing reads it, but levels that have it keep it.</summary>
    private const string FireCondition = "onfireCondition";

    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        if (level.HasFirstBossColours)
            OfFirstBoss.Write(document, level.FirstBossColours);
        if (level.HasSecondBossColours)
            OfSecondBoss.Write(document, level.SecondBossColours);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition)
            return;
        document.Add(FireCondition, level.HasFirstFireCondition ? "1" : "2");
        document.Add("totalMatchForOnFire", level.MatchesForFire);
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasFirstBossColours = OfFirstBoss.Read(document, level.FirstBossColours);
        level.HasSecondBossColours = OfSecondBoss.Read(document, level.SecondBossColours);
        if (!document.Has(FireCondition))
            return;
        level.HasFirstFireCondition = document.Text(FireCondition) == "1";
        level.HasSecondFireCondition = !level.HasFirstFireCondition;
    }
}
