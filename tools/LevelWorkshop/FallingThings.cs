using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Lets things fall in from the top, for levels whose plan says "treats", "litter" or "more". Each word has a list. For
/// the first two, the number of a level decides which thing of it comes, so a longer list, or another order of the
/// levels, changes what nearly all of them get.
/// </summary>
internal static class FallingThings
{
    /// <param name="Id">One of <see cref="FromTopId"/>; of colour 1, if it has colours.</param>
    /// <param name="CountsFrom">The number with which it begins; null for what doesn't count down.</param>
    private sealed record Kind(int Id, bool HasColours = false, int? CountsFrom = null);

    private static readonly Kind[] Treats =
    [
        new(FromTopId.ColourBomb),
        new(FromTopId.StripeSide),
        new(FromTopId.StripeUp),
        new(FromTopId.Wrapper),
        new(FromTopId.ExtraMoves),
        new(FromTopId.WrapperPlus),
        new(FromTopId.RocketSquare),
        new(FromTopId.StripesSideOfColour, HasColours: true),
        new(FromTopId.StripesUpOfColour, HasColours: true),
        new(FromTopId.WrappersOfColour, HasColours: true),
        new(FromTopId.RocketSquaresOfColour, HasColours: true),
        new(FromTopId.PowerGenerators, HasColours: true),
        new(FromTopId.SeveralColourBombs),
        new(FromTopId.SeveralStripesSide),
        new(FromTopId.SeveralStripesUp),
        new(FromTopId.SeveralWrappers),
        new(FromTopId.SeveralWrapperPluses),
    ];

    private static readonly Kind[] Litter =
    [
        new(FromTopId.Licorice),
        new(FromTopId.DoubleLicorice),
        new(FromTopId.HoneyJars, HasColours: true, CountsFrom: 5),
        new(FromTopId.Mysteries, HasColours: true),
        new(FromTopId.Cage),
        new(FromTopId.ClosedOven),
        new(FromTopId.OpenOven),
        new(FromTopId.PartyPack, CountsFrom: 4),
        new(FromTopId.GiftBoxes, HasColours: true),
        new(FromTopId.Counters, HasColours: true, CountsFrom: 9),
        new(FromTopId.BigCounters, HasColours: true, CountsFrom: 12),
        new(FromTopId.ShelledLicorices, HasColours: true),
        new(FromTopId.LicoriceByMatches),
        new(FromTopId.DoubleLicoriceByMatches),
        new(FromTopId.SeveralIceCreamCups, HasColours: true),
    ];

    /// <summary>What comes into levels that have to do with it anyway, by the things that their plan names.</summary>
    private static readonly Dictionary<string, Kind[]> More = new()
    {
        ["yogurts"] = [new(FromTopId.IceCreamCupOfColour, HasColours: true)],
        ["flowers"] = [new(FromTopId.CookieDoll)],
        ["sweets"] = [new(FromTopId.Sweets, HasColours: true)],
        ["goodbugs"] = [new(FromTopId.GoodEgg)],
        ["licorice"] = [new(FromTopId.SeveralDoubleLicorices)],
        ["trays"] = [new(FromTopId.WaterDropByMatches)],
        ["pretzels"] = [new(FromTopId.PretzelByMatches), new(FromTopId.PretzelJar, CountsFrom: 8)],
        ["icebags"] = [new(FromTopId.IceBags, HasColours: true, CountsFrom: 3)],
        ["ingredients"] = [new(FromTopId.Ingredient)],
        ["pineapples"] = [new(FromTopId.Pineapple)],
        ["doughnuts"] = [new(FromTopId.DoughnutBox)],
        ["frogs"] = [new(FromTopId.Rock)],
    };

    internal static bool LetTreatIn(Draft draft) => LetIn(draft, Treats);

    internal static bool LetLitterIn(Draft draft) => LetIn(draft, Litter);

    /// <summary>Of several things in the plan's line, the last one counts.</summary>
    /// <returns>False when the line names none of which more could come.</returns>
    internal static bool LetMoreIn(Draft draft) =>
        draft.PlannedThings.LastOrDefault(More.ContainsKey) is { } thing && LetIn(draft, More[thing]);

    private static bool LetIn(Draft draft, Kind[] kinds)
    {
        const int interval = 3;
        var kind = kinds[draft.Number % kinds.Length];
        var id = kind.HasColours ? draft.IdInColour(kind.Id, colour: 0) : kind.Id;
        if (kind.CountsFrom is { } number)
            draft.LetCountingIn(id, number, interval);
        else
            draft.LetIn(id, atOnce: 1, interval);
        return true;
    }
}
