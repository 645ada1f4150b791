namespace Pelloria.Game;

/// <summary>
/// Ice cream machines in the level editor. They fill a cup from time to time and send it to a column of the board.
/// Designers know them as "yogurt".
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>Moves from one cup to the next.</summary>
    public string CupIntervals = "0";

    public string CupColumns = "0";
    public bool HasCupColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<ChanceSettings> CupColours = ListOf<ChanceSettings>(AnyAndColours);
}
