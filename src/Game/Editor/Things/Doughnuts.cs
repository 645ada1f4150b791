namespace Pelloria.Game;

/// <summary>A colour of doughnuts that may come out of doughnut boxes, in the level editor.</summary>
public sealed class DoughnutSettings : ChanceSettings
{
    /// <summary>For how many a doughnut of this colour counts.</summary>
    public string Worth = "0";
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasDoughnutColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<DoughnutSettings> DoughnutColours = ListOf<DoughnutSettings>(AnyAndColours);
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    /// <summary>Boxes from the top need colours; those on the board may do without.</summary>
    private void WriteDoughnuts()
    {
        const string name = "ColorToDisplayDC";
        if (!has[LevelId.DoughnutBox])
            return;
        var table = level.HasDoughnutColours
            ? WriteColours(name, "DC", level.DoughnutColours, doughnut => doughnut.Percentage)
            : null;
        if (table is not null)
            table.Add(Entries("ColorCountDC", level.DoughnutColours.Where(one => one.IsOn).Select(one => one.Worth)));
        else if (level.TopIds.Contains(FromTopId.DoughnutBox))
            skippedChances.Add(name);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadDoughnuts()
    {
        const string name = "ColorToDisplayDC",
            ids = "ColorNoDC";
        var colours = level.DoughnutColours;
        level.HasDoughnutColours = LoadColours(name, ids, "ColorProbDC", colours, colour => ref colour.Percentage);
        LoadColours(name, ids, "ColorCountDC", colours, colour => ref colour.Worth);
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void DoughnutBoxWindow()
    {
        if (Toggle(10, 5, "Candy Color Probability", ref HasDoughnutColours, width: 200))
            for (var colour = 1; colour < AnyAndColours; colour++)
            {
                var (y, doughnut) = (5 + colour * RowHeight, DoughnutColours[colour]);
                if (!Toggle(10, y, SweetNames[colour], ref doughnut.IsOn, width: 85))
                    continue;
                Field(100, y, ref doughnut.Percentage, width: 50, most: 3);
                Field(180, y, ref doughnut.Worth, width: 50, most: 2);
            }

        WindowButton(380, 280, "Menu", EditorScreen.Extras);
    }
}
