namespace Pelloria.Game;

/// <summary>Doughnut boxes.</summary>
public abstract partial class EditorLevel
{
    public bool specifyColorToDisplayDC;
    public readonly List<bool> ColorToDisplayDC = Of(8, entry: false);
    public readonly List<string> ColorToDisplayProbDC = Of(8, "-1"), ColorToDisplayCountDC = Of(8, "0");
}

internal sealed partial class DocumentWriter
{
    /// <summary>Boxes from the top need colours; those on the board may do without.</summary>
    private void WriteDoughnuts()
    {
        if (!has[LevelId.DoughnutBox]) return;
        if (level.specifyColorToDisplayDC && WriteColours("ColorToDisplayDC", "DC", level.ColorToDisplayDC, level.ColorToDisplayProbDC) is { } table)
            table.Add(Column("ColorCountDC", Chosen(level.ColorToDisplayDC), level.ColorToDisplayCountDC));
        else if (level.fromTop && level.top[FromTopId.DoughnutBox]) SkippedChances.Add("ColorToDisplayDC");
    }
}

public sealed partial class GameEditor
{
    private void DoubleCounterWindow()
    {
        if (Toggle(10, 5, 200, ref specifyColorToDisplayDC, "Candy Color Probability"))
            for (var colour = 1; colour < 8; colour++)
            {
                if (!Toggle(10, 5 + 25 * colour, 85, ColorToDisplayDC, colour, SweetNames[colour])) continue;
                Field(100, 5 + 25 * colour, 50, ColorToDisplayProbDC, colour, 3);
                Field(180, 5 + 25 * colour, 50, ColorToDisplayCountDC, colour, 2);
            }

        Back(380, 280, "Menu");
    }
}
