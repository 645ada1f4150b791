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

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteCupColours()
    {
        const string name = "IceCreamList";
        var shares = level
            .CupColours.FindAll(colour => colour.IsOn)
            .ConvertAll(colour => TypedText.Share(colour.Percentage));
        if (shares.Count == 0)
            return;
        // An equal share takes whatever the others leave of 100.
        var hasEqualShare = shares.Contains((decimal)LevelDocument.EqualShare);
        if (hasEqualShare || shares.Sum() == 100)
            WriteColours(name, "", level.CupColours, colour => colour.Percentage);
        else
            skippedChances.Add(name);
    }
}

internal sealed partial class DocumentReader
{
    private void LoadCupColours() =>
        level.HasCupColours = LoadColours("IceCreamList", "ColorNo", "ColorProb", level.CupColours, colour =>
            ref colour.Percentage
        );
}
