namespace Pelloria.Game;

/// <summary>Writes and reads in a level's document which colours of doughnuts come out of their boxes.</summary>
internal static class DoughnutDocument
{
    private static readonly ColourTable Colours = new("ColorToDisplayDC", "DC");

    /// <summary>The list in this table that says for how many a doughnut of each colour counts.</summary>
    private const string Worths = "ColorCountDC";

    internal static void Write(WrittenDocument document, EditorLevel level)
    {
        var table = level.HasDoughnutColours
            ? Colours.Write(document, level.DoughnutColours, doughnut => doughnut.Percentage)
            : null;
        if (table is not null)
        {
            var chosen = level.DoughnutColours.Where(doughnut => doughnut.IsOn);
            table.Add(WrittenDocument.List(Worths, chosen.Select(doughnut => doughnut.Worth)));
        }
        else if (level.TopIds.Contains(FromTopId.DoughnutBox))
        {
            // Boxes that enter from the top need colours, while those on the board may do without.
            document.SkippedChances.Add(Colours.Name);
        }
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        var doughnuts = level.DoughnutColours;
        level.HasDoughnutColours = Colours.Read(document, doughnuts, (doughnut, share) => doughnut.Percentage = share);
        Colours.ReadNumbers(document, Worths, doughnuts, (doughnut, worth) => doughnut.Worth = worth);
    }
}
