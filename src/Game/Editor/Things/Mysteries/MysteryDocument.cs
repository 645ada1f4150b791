namespace Pelloria.Game;

/// <summary>
/// Writes into a level's document how many mysteries are good and bad ones, and what they become.
/// <see cref="TextElements"/> and <see cref="ChanceDocument"/> read it.
/// </summary>
internal static class MysteryDocument
{
    private const string GoodChance = "PosMysteryProb",
        BadChance = "NegMysteryProb";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (!level.HasGoodMysteries && !level.HasBadMysteries)
            return;
        if (!level.DoMysteriesAddUp)
        {
            // The level is saved without any of this, and the designer is told.
            document.SkippedChances.Add(GoodChance);
            return;
        }

        if (level.HasGoodMysteries)
        {
            WriteMysteries(document, GoodChance, level.GoodMysteryChance, ChanceLists.GoodMysteries, level);
            if (level.GoodMysterySurprises.Exists(surprise => surprise.IsOn))
                SurpriseCountElements.Write(document, level, SurpriseCountElements.OfMysteries);
        }

        if (level.HasBadMysteries)
            WriteMysteries(document, BadChance, level.BadMysteryChance, ChanceLists.BadMysteries, level);
    }

    private static void WriteMysteries(
        LevelDocumentBuilder document,
        string name,
        string chance,
        ChanceList surprises,
        EditorLevel level
    )
    {
        // Without surprises, the game makes good mysteries bad ones, and the other way round. The designer is told.
        if (surprises.ChosenIndices(level).Count == 0)
        {
            document.SkippedChances.Add(surprises.Element);
            return;
        }

        document.Add(name, chance);
        ChanceDocument.Write(document, surprises, level);
    }
}
