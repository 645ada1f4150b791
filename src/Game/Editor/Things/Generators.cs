namespace Pelloria.Game;

/// <summary>
/// Generators in the level editor: some give specials to the board, others spray their colour over sweets.
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>For each colour generator, how many sweets it sprays.</summary>
    public string SprayCounts = "0";

    /// <summary>
    /// For each power generator on the board, which special it gives; empty to leave it to the chances.
    /// </summary>
    public string PowerGeneratorSpecialsOnBoard = "";

    public readonly List<ChanceSettings> PowerGeneratorSpecials = ListOf<ChanceSettings>(
        ChanceList.FiveSpecialCodes.Length
    );
}

// ---- In documents ----

internal sealed partial record ChanceList
{
    internal static readonly ChanceList PowerGenerators = new(
        "powerGeneratorPowerList",
        "powerGeneratorPowerProb",
        level => level.PowerGeneratorSpecials,
        FiveSpecialCodes,
        MustAddUp: false
    );
}

internal sealed partial class DocumentWriter
{
    private void WriteGenerators()
    {
        if (has[LevelId.PowerGenerators])
        {
            AddFilled("onBoardPowers", level.PowerGeneratorSpecialsOnBoard);
            Write(ChanceList.PowerGenerators);
        }

        if (has[LevelId.ColourGenerators])
            Add("colorGeneratorCount", TypedText.OrUsual(level.SprayCounts, "1"));
    }
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void PowerGeneratorWindow()
    {
        Label(5, 5, "Power Generator Probablity", width: 170);
        SpecialToggles(5, 30, ChanceList.PowerGenerators);
        Label(5, 65, "On Board Powers", width: 170);
        Field(5, 90, ref PowerGeneratorSpecialsOnBoard, width: 170);
        WindowButton(380, 280, "Back", EditorScreen.Extras);
        if (Button(280, 280, "Reset"))
            AskAndReset(nameof(PowerGeneratorSpecials), nameof(PowerGeneratorSpecialsOnBoard));
    }

    private void ColourGeneratorWindow()
    {
        LabelledField(5, 5, "Count :", labelWidth: 75, ref SprayCounts, width: 50);
        if (Button(150, 285, "Reset"))
            AskAndReset(nameof(SprayCounts));
        WindowButton(250, 285, "Menu", EditorScreen.Extras);
    }
}
