namespace Pelloria.Game;

/// <summary>
/// Writes and reads in a level's document which colours of sweets hurt the bosses, and how much. The game heeds only
/// the colours.
/// </summary>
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
    /// Some levels say which boss catches fire, and after how many matches. The game doesn't heed it, but these levels
    /// keep it when they are saved.
    /// </summary>
    private const string BossOnFire = "onfireCondition",
        MatchesForFire = "totalMatchForOnFire";

    private const string FirstBoss = "1",
        SecondBoss = "2";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (level.HasFirstBossColours)
            OfFirstBoss.Write(document, level.FirstBossColours);
        if (level.HasSecondBossColours)
            OfSecondBoss.Write(document, level.SecondBossColours);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition)
            return;
        document.Add(BossOnFire, level.HasFirstFireCondition ? FirstBoss : SecondBoss);
        document.Add(MatchesForFire, level.MatchesForFire);
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasFirstBossColours = OfFirstBoss.Read(document, level.FirstBossColours);
        level.HasSecondBossColours = OfSecondBoss.Read(document, level.SecondBossColours);
        level.MatchesForFire = document.GetText(MatchesForFire, level.MatchesForFire);
        if (!document.Has(BossOnFire))
            return;
        level.HasFirstFireCondition = document.GetText(BossOnFire) == FirstBoss;
        level.HasSecondFireCondition = !level.HasFirstFireCondition;
    }
}
