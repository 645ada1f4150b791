namespace Pelloria.Game;

/// <summary>
/// Says how many colours new sweets have in effect. With too few the board would play by itself, and a colour that
/// hardly ever comes does not prevent that: so it hardly counts.
/// </summary>
internal static class ColourVariety
{
    /// <param name="percentages">As typed in the level editor, one for each colour. Further entries are not
    /// used.</param>
    /// <param name="levelColours">How many colours the level has.</param>
    /// <returns>Null if a percentage is no number.</returns>
    internal static double? InEffect(List<string> percentages, int levelColours)
    {
        var shares = percentages.Take(EditorLevel.Colours).Select(TypedText.Share).ToList();
        return shares.Contains(null) ? null : InEffect(PartsOf(shares, levelColours));
    }

    /// <summary>
    /// The exponential of the entropy: 2 for two colours that come equally often, 1.4 if one of them has 90 % of the
    /// sweets.
    /// </summary>
    private static double InEffect(List<double> parts)
    {
        var sum = parts.Sum();
        return Math.Exp(-parts.Sum(part => part / sum * Math.Log(part / sum)));
    }

    /// <summary>
    /// The part that each colour has in new sweets, from 0 to 1. What the shares leave of 100 goes to the level's other
    /// colours; without any the game goes by proportion.
    /// </summary>
    private static List<double> PartsOf(List<decimal?> shares, int levelColours)
    {
        var parts = shares.Where(share => share > 0).Select(share => (double)share!.Value / 100).ToList();
        var others = Math.Max(levelColours, shares.Count(share => share != 0)) - parts.Count;
        if (others > 0 && parts.Sum() < 1)
            parts.AddRange(Enumerable.Repeat((1 - parts.Sum()) / others, others));
        return parts;
    }
}
