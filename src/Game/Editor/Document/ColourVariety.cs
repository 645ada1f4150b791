namespace Pelloria.Game;

/// <summary>
/// Says how many colours new sweets have in effect. With too few the board would play by itself, and a colour that
/// hardly ever comes does not prevent that: so it hardly counts.
/// </summary>
internal static class ColourVariety
{
    /// <param name="percentages">As typed in the level editor, one for each colour.</param>
    /// <param name="levelColours">How many colours the level has.</param>
    /// <returns>Null if a percentage is no number.</returns>
    internal static double? InEffect(List<string> percentages, int levelColours)
    {
        var shares = percentages.Select(TypedText.Share).ToList();
        if (shares.Contains(null))
            return null;
        return EquallyFrequent(PartsOf([.. shares.OfType<decimal>()], levelColours));
    }

    /// <summary>
    /// How many equally frequent colours would vary as much: 2 for two colours that come equally often, 1.4 if one of
    /// them has 90 % of the sweets. It is the exponential of the entropy.
    /// </summary>
    private static double EquallyFrequent(List<double> parts)
    {
        var sum = parts.Sum();
        return Math.Exp(-parts.Sum(part => part / sum * Math.Log(part / sum)));
    }

    /// <summary>
    /// The part that each colour has in new sweets, from 0 to 1. What the shares leave of 100 goes to the level's other
    /// colours: 40 and 40 in a level of four colours are 0.4, 0.4, 0.1 and 0.1. Without others the game goes by
    /// proportion.
    /// </summary>
    private static List<double> PartsOf(List<decimal> shares, int levelColours)
    {
        var parts = shares.Where(share => share > 0).Select(share => (double)share / 100).ToList();
        var remainder = 1 - parts.Sum();

        // A share below 0 names a colour, too: one that gets an equal part of the remainder.
        var namedColours = shares.Count(share => share != 0);
        var coloursWithoutPart = Math.Max(levelColours, namedColours) - parts.Count;
        if (coloursWithoutPart <= 0 || remainder <= 0)
            return parts;
        return [.. parts, .. Enumerable.Repeat(remainder / coloursWithoutPart, coloursWithoutPart)];
    }
}
