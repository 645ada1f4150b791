namespace Pelloria.Game;

/// <summary>
/// Writes and reads in a level's document the columns in which ice bags enter. The document has an older word for these
/// bags: diamonds.
/// </summary>
internal static class IceBagDocument
{
    /// <summary>For each colour, from the first one on.</summary>
    private static readonly string[] EntryColumns =
    [
        "BlueDiamondEntryCol",
        "OrangeDiamondEntryCol",
        "PurpleDiamondEntryCol",
        "YellowDiamondEntryCol",
        "GreenDiamondEntryCol",
        "RedDiamondEntryCol",
        "PinkDiamondEntryCol",
    ];

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        foreach (var (i, element) in EntryColumns.Index())
            if (level.IceBagsFromTop(colour: i + 1).IsOn)
                document.Add(element, level.IceBagEntryColumns[i]);
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        foreach (var (i, element) in EntryColumns.Index())
            level.IceBagEntryColumns[i] = document.GetText(element, "");
    }
}
