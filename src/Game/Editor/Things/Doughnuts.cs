namespace Pelloria.Game;

/// <summary>A colour of doughnuts that may come out of doughnut boxes, in the level editor.</summary>
public sealed class DoughnutSettings : ChanceSettings
{
    /// <summary>For how many a doughnut of this colour counts.</summary>
    public string Worth = "0";
}

// ---- In a level ----

public sealed partial class EditorLevel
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
