namespace Pelloria.Game;

/// <summary>
/// Ice cream machines in the level editor. They fill a cup from time to time and send it to a column of the board.
/// Designers know them as "Yogurt" and "Ice cream filler".
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>For each machine on the board, the moves from one cup to the next: "5,3" for two machines.</summary>
    public string CupIntervals = "0";

    /// <summary>The columns into which cups are sent: "2,5".</summary>
    public string CupColumns = "0";
    public bool HasCupColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<ChanceSettings> CupColours = ListOf<ChanceSettings>(ColourOptionCount);
}
