namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document which colours of doughnuts come out of their boxes.</summary>
internal static class DoughnutDocument
{
    /// <summary>
    /// The table, and its three lists: the colours, how often each comes, and for how many it counts.
    /// </summary>
    private const string Table = "ColorToDisplayDC",
        ColourList = "ColorNoDC",
        PercentageList = "ColorProbDC",
        WorthList = "ColorCountDC";

    private static readonly ColourTable<DoughnutSettings> Percentages = new(
        Table,
        ColourList,
        PercentageList,
        doughnut => ref doughnut.Percentage
    );

    /// <summary>The same table, read a second time for its third list.</summary>
    private static readonly ColourTable<DoughnutSettings> Worths = new(Table, ColourList, WorthList, doughnut =>
        ref doughnut.Worth
    );

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        var table = level.HasDoughnutColours ? Percentages.Write(document, level.DoughnutColours) : null;
        if (table is not null)
        {
            // A ColourTable writes two lists. The third one is added to them.
            var chosen = level.DoughnutColours.Where(doughnut => doughnut.IsOn);
            table.Add(LevelDocumentBuilder.ListElement(WorthList, chosen.Select(doughnut => doughnut.Worth)));
        }
        else if (level.IdsFromTop.Contains(FromTopId.DoughnutBox))
        {
            // Without the table, boxes bring any colour of the level. Designers are told so only if boxes enter from
            // the top.
            document.SkippedChances.Add(Table);
        }
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasDoughnutColours = Percentages.Read(document, level.DoughnutColours);
        Worths.Read(document, level.DoughnutColours);
    }
}
