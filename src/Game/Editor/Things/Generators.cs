namespace Pelloria.Game;

/// <summary>What gives the board colours or powers.</summary>
public abstract partial class EditorLevel
{
    public string colorGeneratorCount = "0";
    public string onBoardPowers = "";
    public readonly List<bool> powerGeneratorPowerList = Of(5, entry: false);
    public readonly List<string> powerGeneratorPowerProb = Of(5, "-1");
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList PowerGenerators = new("powerGeneratorPowerList", "powerGeneratorPowerProb", level => level.powerGeneratorPowerList,
        level => level.powerGeneratorPowerProb, FivePowers, MustAddUp: false);
}

public sealed partial class GameEditor
{
    private void PowerGenerateWindow()
    {
        Label(5, 5, 170, "Power Generator Probablity");
        Powers(5, 30, FivePowers, ChanceList.PowerGenerators);
        Label(5, 65, 170, "On Board Powers");
        Field(5, 90, 170, ref onBoardPowers, 100);
        Back(380, 280, "Back");
        if (Press(280, 280, 80, "Reset")) Forget(name => name is nameof(powerGeneratorPowerList) or nameof(powerGeneratorPowerProb) or nameof(onBoardPowers));
    }

    private void ColorGeneratorWindow()
    {
        Label(5, 5, 70, "Count :");
        Field(80, 5, 50, ref colorGeneratorCount, 99);
        if (Press(150, 285, 80, "Reset")) Forget(name => name == nameof(colorGeneratorCount));
        Back(250, 285, "Menu");
    }
}
