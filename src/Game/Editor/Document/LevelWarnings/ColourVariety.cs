namespace Pelloria.Game;

/// <summary>
/// Says by how many colours a board is really mixed. With fewer than three or four it would play by itself. A colour
/// that hardly ever comes does not prevent that, so it hardly counts: one colour with 94 % of the sweets and six with
/// 1 % each are 1.4 colours.
/// </summary>
internal static class ColourVariety
{
    /// <param name="percentages">As typed in the level editor, one for each colour.</param>
    /// <param name="levelColours">How many colours the level has.</param>
    /// <returns>Null if a percentage is no number.</returns>
    internal static double? EffectiveCount(List<string> percentages, int levelColours)
    {
        var shares = percentages.Select(TypedText.ParsePercentage).ToList();
        if (shares.Contains(null))
            return null;
        return CountOfEqualColours(PartsOf([.. shares.OfType<decimal>()], levelColours));
    }

    /// <summary>
    /// How many colours that come equally often would mix the board as well: 2 for two equal ones, 1.4 if one of them
    /// has 90 % of the sweets. It is the exponential of the entropy.
    /// </summary>
    /// <param name="parts">The part of each colour.</param>
    private static double CountOfEqualColours(List<double> parts)
    {
        var sum = parts.Sum();
        return Math.Exp(-parts.Sum(part => part / sum * Math.Log(part / sum)));
    }

    /// <summary>
    /// The part that each colour has in new sweets, from 0 to 1. What the shares leave of 100 goes to the level's other
    /// colours: 40 and 40 in a level of four colours are 0.4, 0.4, 0.1 and 0.1. Without others the game goes by
    /// proportion.
    /// </summary>
    /// <param name="shares">Of 100, for each colour. 0 for a colour that isn't named; less than 0 for one that gets an
    /// equal part of what the others leave.</param>
    private static List<double> PartsOf(List<decimal> shares, int levelColours)
    {
        var parts = shares.Where(share => share > 0).Select(share => (double)share / 100).ToList();
        var remainder = 1 - parts.Sum();

        var namedColours = shares.Count(share => share != 0);
        var coloursWithoutPart = Math.Max(levelColours, namedColours) - parts.Count;
        if (coloursWithoutPart <= 0 || remainder <= 0)
            return parts;
        return [.. parts, .. Enumerable.Repeat(remainder / coloursWithoutPart, coloursWithoutPart)];
    }
}
