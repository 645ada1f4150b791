namespace Pelloria.Game;

/// <summary>
/// Ice cream machines in the level editor. They fill a cup from time to time and send it to a column of the board.
/// Designers know them as "yogurt".
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>Moves from one cup to the next.</summary>
    public string CupIntervals = "0";

    public string CupColumns = "0";
    public bool HasCupColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<ChanceSettings> CupColours = ListOf<ChanceSettings>(AnyAndColours);
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteCupColours()
    {
        const string name = "IceCreamList";
        var shares = level
            .CupColours.FindAll(colour => colour.IsOn)
            .ConvertAll(colour => TypedText.Share(colour.Percentage));
        if (shares.Count == 0)
            return;
        // An equal share takes whatever the others leave of 100.
        var hasEqualShare = shares.Contains((decimal)LevelDocument.EqualShare);
        if (hasEqualShare || shares.Sum() == 100)
            WriteColours(name, "", level.CupColours, colour => colour.Percentage);
        else
            skippedChances.Add(name);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadCupColours() =>
        level.HasCupColours = LoadColours("IceCreamList", "ColorNo", "ColorProb", level.CupColours, colour =>
            ref colour.Percentage
        );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void IceCreamMachineWindow()
    {
        if (Toggle(0, 5, "Yogurt Probability", ref HasCupColours, width: 160))
        {
            for (var colour = 1; colour < AnyAndColours; colour++)
            {
                var (y, cup) = (5 + colour * RowHeight, CupColours[colour]);
                if (Toggle(0, y, SweetNames[colour], ref cup.IsOn, width: 85))
                    Field(130, y, ref cup.Percentage, width: 30, most: 3);
            }

            LabelledField(10, 250, "Generation interval:", labelWidth: 140, ref CupIntervals, width: 40);
            LabelledField(10, 280, "Move To Columns:", labelWidth: 140, ref CupColumns, width: 100);
        }

        WindowButton(390, 295, "Back", EditorScreen.Extras);
    }
}
