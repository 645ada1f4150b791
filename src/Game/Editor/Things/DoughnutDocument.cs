namespace Pelloria.Game;

/// <summary>How level documents hold the doughnuts that come out of their boxes.</summary>
internal static class DoughnutDocument
{
    private static readonly ColourTable Colours = new("ColorToDisplayDC", "DC");

    /// <summary>In the table, for how many a doughnut of each colour counts.</summary>
    private const string Worths = "ColorCountDC";

    /// <summary>Boxes from the top need colours; those on the board may do without.</summary>
    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        var table = level.HasDoughnutColours
            ? Colours.Write(document, level.DoughnutColours, doughnut => doughnut.Percentage)
            : null;
        if (table is not null)
            table.Add(
                WrittenDocument.List(Worths, level.DoughnutColours.Where(one => one.IsOn).Select(one => one.Worth))
            );
        else if (level.TopIds.Contains(FromTopId.DoughnutBox))
            document.SkippedChances.Add(Colours.Name);
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        var doughnuts = level.DoughnutColours;
        level.HasDoughnutColours = Colours.Read(document, doughnuts, (doughnut, share) => doughnut.Percentage = share);
        Colours.ReadNumbers(document, Worths, doughnuts, (doughnut, worth) => doughnut.Worth = worth);
    }
}
