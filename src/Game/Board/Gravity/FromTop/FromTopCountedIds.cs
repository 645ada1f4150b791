namespace Pelloria.Game;

/// <summary>
/// Knows which of the things that enter from the top have a count in levels. Levels list these counts without saying
/// whose they are, and may leave out those of all other things.
/// </summary>
internal static class FromTopCountedIds
{
    private static readonly HashSet<int> WithCount =
    [
        FromTopId.Nothing,
        FromTopId.StripeSide,
        FromTopId.StripeUp,
        FromTopId.SeveralStripesSide,
        FromTopId.SeveralStripesUp,
        FromTopId.SeveralWrappers,
        FromTopId.SeveralWrapperPluses,
        FromTopId.SeveralColourBombs,
        FromTopId.RocketSquare,
        FromTopId.SeveralDoubleLicorices,
        FromTopId.DoubleLicoriceByMatches,
        FromTopId.LicoriceByMatches,
        FromTopId.Cage,
        FromTopId.ClosedOven,
        FromTopId.OpenOven,
        FromTopId.Flower,
        FromTopId.CookieDoll,
        FromTopId.PartyPack,
        FromTopId.WaterDrop,
        FromTopId.WaterDropByMatches,
        FromTopId.PretzelJar,
        FromTopId.Pretzel,
        FromTopId.PretzelByMatches,
        .. InSevenColours(
            FromTopId.Sweets,
            FromTopId.StripesSideOfColour,
            FromTopId.StripesUpOfColour,
            FromTopId.WrappersOfColour,
            FromTopId.RocketSquaresOfColour,
            FromTopId.HoneyJars,
            FromTopId.Mysteries,
            FromTopId.SeveralIceCreamCups,
            FromTopId.IceBags,
            FromTopId.Counters,
            FromTopId.BigCounters,
            FromTopId.GiftBoxes
        ),
    ];

    private static readonly HashSet<int> WithSecondCount =
    [
        FromTopId.Licorice,
        FromTopId.LicoriceByMatches,
        FromTopId.WaterDrop,
        .. InSevenColours(
            FromTopId.HoneyJars,
            FromTopId.Counters,
            FromTopId.CandyBags,
            FromTopId.GiftBoxes,
            FromTopId.Keys,
            FromTopId.ShelledLicorices
        ),
    ];

    /// <param name="id">Of <see cref="FromTopId"/>.</param>
    internal static bool HasCount(int id) => WithCount.Contains(id);

    /// <summary>
    /// For most of these things, the second count says how many come at once. Jars and others that count down begin
    /// with the first one.
    /// </summary>
    internal static bool HasSecondCount(int id) => WithSecondCount.Contains(id);

    /// <param name="firstIds">A thing with colours has seven ids in a row. This is the first of each.</param>
    private static IEnumerable<int> InSevenColours(params int[] firstIds) =>
        firstIds.SelectMany(first => Enumerable.Range(first, ColourBag.ColourCount));
}
