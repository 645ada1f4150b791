namespace Pelloria.Game;

/// <summary>
/// Doughnut boxes in the level editor: which colours of doughnuts come out of them, how often, and for how many each of them counts.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    // Each list has an entry for each colour, and before them one for any colour.

    public bool HasDoughnutColours;

    public readonly List<bool> DoughnutColours = ListOf(AnyAndColours, false);
    public readonly List<string> DoughnutColourChances = ListOf(AnyAndColours, EqualShare);

    /// <summary>For how many a doughnut of this colour counts.</summary>
    public readonly List<string> DoughnutCounts = ListOf(AnyAndColours, "0");
}

internal sealed partial class DocumentWriter
{
    /// <summary>Boxes from the top need colours; those on the board may do without.</summary>
    private void WriteDoughnuts()
    {
        const string name = "ColorToDisplayDC";
        if (!has[LevelId.DoughnutBox])
            return;
        var table = level.HasDoughnutColours
            ? WriteColours(name, "DC", level.DoughnutColours, level.DoughnutColourChances)
            : null;
        if (table is not null)
            table.Add(EntriesOf(level.DoughnutCounts, "ColorCountDC", TypedText.Chosen(level.DoughnutColours)));
        else if (level.TopIds.Contains(FromTopId.DoughnutBox))
            skippedChances.Add(name);
    }
}

public sealed partial class GameEditor
{
    private void DoughnutBoxWindow()
    {
        if (Toggle(10, 5, 200, ref HasDoughnutColours, "Candy Color Probability"))
            for (var colour = 1; colour < AnyAndColours; colour++)
            {
                if (!Toggle(10, 5 + 25 * colour, 85, DoughnutColours, colour, SweetNames[colour]))
                    continue;
                Field(100, 5 + 25 * colour, 50, DoughnutColourChances, colour, 3);
                Field(180, 5 + 25 * colour, 50, DoughnutCounts, colour, 2);
            }

        Back(380, 280, "Menu");
    }
}
