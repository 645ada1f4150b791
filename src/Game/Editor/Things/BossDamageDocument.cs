namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document which colours of sweets hurt the bosses, and how much.</summary>
internal static class BossDamageDocument
{
    private static readonly ColourTable<DamagingColour> OfFirstBoss = new(
        "ColorToDisplayForBoss",
        "ColorNoForBoss",
        "ColorProbForBoss",
        colour => ref colour.Damage
    );

    private static readonly ColourTable<DamagingColour> OfSecondBoss = new(
        "ColorToDisplayForBoss2",
        "ColorNoForBoss2",
        "ColorProbForBoss2",
        colour => ref colour.Damage
    );

    /// <summary>
    /// Some levels say after how many matches a boss catches fire: "1" here is the first boss, and "2" the second. The
    /// game doesn't heed it, but these levels keep it when they are saved.
    /// </summary>
    private const string BossOnFire = "onfireCondition",
        MatchesForFire = "totalMatchForOnFire";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (level.HasFirstBossColours)
            OfFirstBoss.Write(document, level.FirstBossColours);
        if (level.HasSecondBossColours)
            OfSecondBoss.Write(document, level.SecondBossColours);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition)
            return;
        document.Add(BossOnFire, level.HasFirstFireCondition ? "1" : "2");
        document.Add(MatchesForFire, level.MatchesForFire);
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasFirstBossColours = OfFirstBoss.Read(document, level.FirstBossColours);
        level.HasSecondBossColours = OfSecondBoss.Read(document, level.SecondBossColours);
        level.MatchesForFire = document.GetText(MatchesForFire, level.MatchesForFire);
        if (!document.Has(BossOnFire))
            return;
        level.HasFirstFireCondition = document.GetText(BossOnFire) == "1";
        level.HasSecondFireCondition = !level.HasFirstFireCondition;
    }
}
