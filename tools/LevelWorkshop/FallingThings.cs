using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Lists of things that may fall in from the top. Levels whose plan has such a word take turns: each gets one thing of
/// the list.
/// </summary>
internal static class FallingThings
{
    /// <param name="Id">One of <see cref="FromTopId"/>; of colour 1, if it has colours.</param>
    /// <param name="Counter">
    /// How many come at once; for things that count down, the number with which they begin.
    /// </param>
    private sealed record Kind(int Id, bool HasColours = false, int Counter = 1);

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
        new(FromTopId.HoneyJars, HasColours: true, Counter: 5),
        new(FromTopId.Mysteries, HasColours: true),
        new(FromTopId.Cage),
        new(FromTopId.ClosedOven),
        new(FromTopId.OpenOven),
        new(FromTopId.PartyPack, Counter: 4),
        new(FromTopId.GiftBoxes, HasColours: true),
        new(FromTopId.Counters, HasColours: true, Counter: 9),
        new(FromTopId.BigCounters, HasColours: true, Counter: 12),
        new(FromTopId.ShelledLicorices, HasColours: true),
        new(FromTopId.LicoriceByMatches),
        new(FromTopId.DoubleLicoriceByMatches),
        new(FromTopId.SeveralIceCreamCups, HasColours: true),
    ];

    /// <summary>Things for levels that have to do with them anyway.</summary>
    private static readonly Kind[] More =
    [
        new(FromTopId.IceCreamCupOfColour, HasColours: true),
        new(FromTopId.CookieDoll),
        new(FromTopId.Sweets, HasColours: true),
        new(FromTopId.GoodEgg),
        new(FromTopId.SeveralDoubleLicorices),
        new(FromTopId.WaterDropByMatches),
        new(FromTopId.PretzelByMatches),
        new(FromTopId.IceBags, HasColours: true, Counter: 3),
        new(FromTopId.Ingredient),
        new(FromTopId.Pineapple),
        new(FromTopId.PretzelJar, Counter: 8),
        new(FromTopId.DoughnutBox),
        new(FromTopId.Rock),
    ];

    internal static bool LetTreatIn(Draft draft) => LetIn(draft, Treats);

    internal static bool LetLitterIn(Draft draft) => LetIn(draft, Litter);

    internal static bool LetMoreIn(Draft draft) => LetIn(draft, More);

    private static bool LetIn(Draft draft, Kind[] kinds)
    {
        var kind = kinds[draft.Number % kinds.Length];
        var id = kind.HasColours ? draft.IdInColour(kind.Id, 0) : kind.Id;
        draft.LetIn(id, kind.Counter, interval: 3);
        return true;
    }
}
