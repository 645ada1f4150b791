namespace Pelloria.Game;

/// <summary>Doughnut boxes.</summary>
public abstract partial class EditorLevel
{
    public bool HasDoughnutColours;
    public readonly List<bool> DoughnutColours = Of(8, entry: false);
    public readonly List<string> DoughnutColourChances = Of(8, "-1"), DoughnutCounts = Of(8, "0");
}

internal sealed partial class DocumentWriter
{
    /// <summary>Boxes from the top need colours; those on the board may do without.</summary>
    private void WriteDoughnuts()
    {
        if (!has[LevelId.DoughnutBox]) return;
        if (level.HasDoughnutColours && WriteColours("ColorToDisplayDC", "DC", level.DoughnutColours, level.DoughnutColourChances) is { } table)
            table.Add(Column("ColorCountDC", Chosen(level.DoughnutColours), level.DoughnutCounts));
        else if (level.HasThingsFromTop && level.ComesFromTop[FromTopId.DoughnutBox]) SkippedChances.Add("ColorToDisplayDC");
    }
}

public sealed partial class GameEditor
{
    private void DoughnutBoxWindow()
    {
        if (Toggle(10, 5, 200, ref HasDoughnutColours, "Candy Color Probability"))
            for (var colour = 1; colour < 8; colour++)
            {
                if (!Toggle(10, 5 + 25 * colour, 85, DoughnutColours, colour, SweetNames[colour])) continue;
                Field(100, 5 + 25 * colour, 50, DoughnutColourChances, colour, 3);
                Field(180, 5 + 25 * colour, 50, DoughnutCounts, colour, 2);
            }

        Back(380, 280, "Menu");
    }
}
