namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document which colours of doughnuts come out of their boxes.</summary>
internal static class DoughnutDocument
{
    private const string Table = "ColorToDisplayDC",
        ColourList = "ColorNoDC";

    /// <summary>How often each colour comes.</summary>
    private static readonly ColourTable<DoughnutSettings> Percentages = new(
        Table,
        ColourList,
        "ColorProbDC",
        doughnut => ref doughnut.Percentage
    );

    /// <summary>For how many a doughnut of each colour counts: one more list in the same table.</summary>
    private static readonly ColourTable<DoughnutSettings> Worths = new(Table, ColourList, WorthList, doughnut =>
        ref doughnut.Worth
    );

    private const string WorthList = "ColorCountDC";

    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        var table = level.HasDoughnutColours ? Percentages.Write(document, level.DoughnutColours) : null;
        if (table is not null)
        {
            var chosen = level.DoughnutColours.Where(doughnut => doughnut.IsOn);
            table.Add(WrittenDocument.List(WorthList, chosen.Select(doughnut => doughnut.Worth)));
        }
        else if (level.TopIds.Contains(FromTopId.DoughnutBox))
        {
            // Boxes that enter from the top need colours, while those on the board may do without.
            document.SkippedChances.Add(Table);
        }
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        level.HasDoughnutColours = Percentages.Read(document, level.DoughnutColours);
        Worths.Read(document, level.DoughnutColours);
    }
}
