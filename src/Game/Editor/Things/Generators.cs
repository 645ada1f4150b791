namespace Pelloria.Game;

/// <summary>
/// The settings of generators. Power generators give specials to the board, colour generators spray their colour over
/// sweets.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>How many sweets each colour generator sprays, such as "3,5".</summary>
    public string SprayCounts = "0";

    /// <summary>
    /// The special in each power generator that stands on the board from the start, such as "4,1"; empty to leave it to
    /// the chances.
    /// </summary>
    public string PowerGeneratorSpecialsOnBoard = "";

    /// <summary>The chances of the specials in all other power generators.</summary>
    public readonly List<ChanceSettings> PowerGeneratorSpecials = ListOf<ChanceSettings>(
        ChanceList.FiveSpecialCodes.Length
    );
}

// ---- How a level's document holds them ----

internal sealed partial record ChanceList
{
    internal static readonly ChanceList PowerGenerators = new(
        Element: "powerGeneratorPowerList",
        Percentages: "powerGeneratorPowerProb",
        ChancesOf: level => level.PowerGeneratorSpecials,
        Codes: FiveSpecialCodes,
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
            Add("colorGeneratorCount", TypedText.OrUsual(level.SprayCounts, usual: "1"));
    }
}
