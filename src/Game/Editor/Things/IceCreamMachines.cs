namespace Pelloria.Game;

/// <summary>Machines that make ice cream.</summary>
public abstract partial class EditorLevel
{
    public string fillerCount = "0", fillerCountColumn = "0";
    public bool specifyIceCreamToDisplay;
    public readonly List<bool> IceCreamList = Of(8, entry: false);
    public readonly List<string> IceCreamProb = Of(8, "-1");
}

public sealed partial class GameEditor
{
    private void YogurtWindow()
    {
        if (Toggle(0, 5, 160, ref specifyIceCreamToDisplay, "Yogurt Probability"))
        {
            for (var colour = 1; colour < 8; colour++)
                if (Toggle(0, 5 + 25 * colour, 85, IceCreamList, colour, SweetNames[colour])) Field(130, 5 + 25 * colour, 30, IceCreamProb, colour, 3);
            Label(10, 250, 140, "Generation interval:");
            Field(150, 250, 40, ref fillerCount, 100);
            Label(10, 280, 140, "Move To Columns:");
            Field(150, 280, 100, ref fillerCountColumn, 100);
        }

        Back(390, 295, "Back");
    }
}
