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
    public readonly List<bool> CupColours = ListOf(AnyAndColours, false);
    public readonly List<string> CupColourChances = ListOf(AnyAndColours, EqualShare);
}

internal sealed partial class DocumentWriter
{
    private void WriteCupColours()
    {
        const string name = "IceCreamList";
        var chances = TypedText
            .Chosen(level.CupColours)
            .ConvertAll(colour => TypedText.Share(level.CupColourChances[colour]));
        if (chances.Count == 0)
            return;
        // An equal share takes whatever the others leave of 100.
        var hasEqualShare = chances.Contains((decimal)LevelDocument.EqualShare);
        var addUp = hasEqualShare || chances.Sum() == 100;
        if (addUp)
            WriteColours(name, "", level.CupColours, level.CupColourChances);
        else
            skippedChances.Add(name);
    }
}

public sealed partial class GameEditor
{
    private void IceCreamMachineWindow()
    {
        if (Toggle(0, 5, 160, ref HasCupColours, "Yogurt Probability"))
        {
            for (var colour = 1; colour < AnyAndColours; colour++)
                if (Toggle(0, 5 + 25 * colour, 85, CupColours, colour, SweetNames[colour]))
                    Field(130, 5 + 25 * colour, 30, CupColourChances, colour, 3);
            Label(10, 250, 140, "Generation interval:");
            Field(150, 250, 40, ref CupIntervals, 100);
            Label(10, 280, 140, "Move To Columns:");
            Field(150, 280, 100, ref CupColumns, 100);
        }

        Back(390, 295, "Back");
    }
}
