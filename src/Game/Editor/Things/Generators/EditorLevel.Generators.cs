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
        SpecialCodes.OfMostThings.Length
    );
}
