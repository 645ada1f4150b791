namespace Pelloria.Game;

/// <summary>Machines that make ice cream.</summary>
public abstract partial class EditorLevel
{
    public string CupIntervals = "0", CupColumns = "0";
    public bool HasCupColours;
    public readonly List<bool> CupColours = Of(8, entry: false);
    public readonly List<string> CupColourChances = Of(8, "-1");
}

public sealed partial class GameEditor
{
    private void IceCreamMachineWindow()
    {
        if (Toggle(0, 5, 160, ref HasCupColours, "Yogurt Probability"))
        {
            for (var colour = 1; colour < 8; colour++)
                if (Toggle(0, 5 + 25 * colour, 85, CupColours, colour, SweetNames[colour])) Field(130, 5 + 25 * colour, 30, CupColourChances, colour, 3);
            Label(10, 250, 140, "Generation interval:");
            Field(150, 250, 40, ref CupIntervals, 100);
            Label(10, 280, 140, "Move To Columns:");
            Field(150, 280, 100, ref CupColumns, 100);
        }

        Back(390, 295, "Back");
    }
}
