namespace Pelloria.Game;

/// <summary>How level documents hold mysteries: how many are good and bad ones, and what they become.</summary>
internal static class MysteryDocument
{
    private const string GoodChance = "PosMysteryProb",
        BadChance = "NegMysteryProb";

    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        if (!level.HasGoodMysteries && !level.HasBadMysteries)
            return;
        if (!level.DoMysteriesAddUp)
        {
            document.SkippedChances.Add(GoodChance);
            return;
        }

        if (level.HasGoodMysteries)
        {
            WriteSide(document, GoodChance, level.GoodMysteryChance, ChanceLists.GoodMysteries, level);
            if (level.GoodMysterySurprises.Exists(surprise => surprise.IsOn))
                SurpriseCountElements.Write(document, level, SurpriseCountElements.OfMysteries);
        }

        if (level.HasBadMysteries)
            WriteSide(document, BadChance, level.BadMysteryChance, ChanceLists.BadMysteries, level);
    }

    private static void WriteSide(
        WrittenDocument document,
        string name,
        string chance,
        ChanceList surprises,
        EditorLevel level
    )
    {
        // In the game the share of a side without surprises would fall to the other one.
        if (surprises.Chosen(level).Count == 0)
        {
            document.SkippedChances.Add(surprises.Element);
            return;
        }

        document.Add(name, chance);
        ChanceDocument.Write(document, surprises, level);
    }
}
