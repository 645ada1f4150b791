namespace Pelloria.Game;

/// <summary>What gives the board colours or powers.</summary>
public abstract partial class EditorLevel
{
    public string SprayCounts = "0";
    public string PowerGeneratorSpecialsOnBoard = "";
    public readonly List<bool> PowerGeneratorSpecials = Of(5, entry: false);
    public readonly List<string> PowerGeneratorSpecialChances = Of(5, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList PowerGenerators = new("powerGeneratorPowerList", "powerGeneratorPowerProb", level => level.PowerGeneratorSpecials,
        level => level.PowerGeneratorSpecialChances, FiveSpecials, MustAddUp: false);
}

public sealed partial class GameEditor
{
    private void PowerGeneratorWindow()
    {
        Label(5, 5, 170, "Power Generator Probablity");
        SpecialToggles(5, 30, FiveSpecials, ChanceList.PowerGenerators);
        Label(5, 65, 170, "On Board Powers");
        Field(5, 90, 170, ref PowerGeneratorSpecialsOnBoard, 100);
        Back(380, 280, "Back");
        if (Press(280, 280, 80, "Reset")) Forget(name => name is nameof(PowerGeneratorSpecials) or nameof(PowerGeneratorSpecialChances) or nameof(PowerGeneratorSpecialsOnBoard));
    }

    private void ColourGeneratorWindow()
    {
        Label(5, 5, 70, "Count :");
        Field(80, 5, 50, ref SprayCounts, 99);
        if (Press(150, 285, 80, "Reset")) Forget(name => name == nameof(SprayCounts));
        Back(250, 285, "Menu");
    }
}
