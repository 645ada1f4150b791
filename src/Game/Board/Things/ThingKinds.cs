/*
 * Turns a table of rules, keyed by the number of each kind of pieces, into an array in which that
 * number is the index. The static fields are set once, from top to bottom, when the class is first
 * needed: the table is filled, then checked and copied into the array. Lookups read only the
 * array, and numbers outside its range get a shared blank entry. An exception during this setup
 * reaches the caller as a TypeInitializationException, and later uses of the class fail the same
 * way.
 */
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Says what each kind of pieces is like. The rows themselves stand at the top of the files of the things, and a new
/// thing gets its line here.
/// </summary>
internal static class ThingKinds
{
    /// <summary>
    /// Must stay above All, whose initializer reads it: further down it would still be null at that
    /// time. Each row is fetched once, here, so all pieces of a kind share one ThingRules object.
    /// If a kind is listed twice, the later line replaces the earlier one without an error.
    /// </summary>
    private static readonly Dictionary<int, ThingRules> Rows = new()
    {
        [PieceKind.Sweet] = Sweets.SweetRow,
        [PieceKind.StripeUp] = SpecialSweets.StripeUpRow,
        [PieceKind.StripeSide] = SpecialSweets.StripeSideRow,
        [PieceKind.Wrapper] = SpecialSweets.WrapperRow,
        [PieceKind.ColourBomb] = SpecialSweets.ColourBombRow,
        [PieceKind.TimerBomb] = TimerBombs.Row,
        [PieceKind.ExtraTime] = ExtraTimes.Row,
        [PieceKind.ExtraMoves] = ExtraMoves.Row,
        [PieceKind.Licorice] = Licorices.Row,
        [PieceKind.SpecialSweet] = SpecialSweets.SpecialRow,
        [PieceKind.Rock] = Rocks.Row,
        [PieceKind.Frog] = Frogs.Row,
        [PieceKind.GiftBox] = GiftBoxes.Row,
        [PieceKind.CollectorJar] = HoneyJars.Row,
        [PieceKind.Key] = LockKeys.Row,
        [PieceKind.Lock] = Locks.Row,
        [PieceKind.Ingredient] = Ingredients.Row,
        [PieceKind.Pretzel] = Pretzels.Row,
        [PieceKind.Creature] = Creatures.Row,
        [PieceKind.Egg] = Eggs.Row,
        [PieceKind.Cross] = SpecialSweets.CrossRow,
        [PieceKind.WobbleToy] = WobbleToys.Row,
        [PieceKind.ObjectA] = ObjectAs.Row,
        [PieceKind.Painter] = Painters.Row,
        [PieceKind.Flower] = Flowers.Row,
        [PieceKind.PartyPack] = PartyPacks.Row,
        [PieceKind.IceBag] = IceBags.Row,
        [PieceKind.WrapperPlus] = SpecialSweets.WrapperPlusRow,
        [PieceKind.CookieDoll] = CookieDolls.Row,
        [PieceKind.WaterDrop] = WaterDrops.Row,
        [PieceKind.Piece30] = Piece30,
        [PieceKind.Plus] = SpecialSweets.PlusRow,
        [PieceKind.FreezeBlast] = SpecialSweets.FreezeBlastRow,
        [PieceKind.IceCreamCup] = IceCreamCups.Row,
        [PieceKind.IceCreamMachine] = IceCreamMachines.Row,
        [PieceKind.Counter] = Counters.Row,
        [PieceKind.Star] = Stars.Row,
        [PieceKind.CandyBag] = CandyBags.Row,
        [PieceKind.Butterfly] = Butterflies.Row,
        [PieceKind.JellyMonster] = JellyMonsters.Row,
        [PieceKind.Mystery] = Mysteries.Row,
        [PieceKind.Cage] = Cages.Row,
        [PieceKind.Mine] = Mines.Row,
        [PieceKind.Ghost] = GhostSweets.Row,
        [PieceKind.Oven] = Ovens.Row,
        [PieceKind.DoughnutBox] = Doughnuts.BoxRow,
        [PieceKind.Doughnut] = Doughnuts.Row,
        [PieceKind.RocketSquare] = SpecialSweets.RocketSquareRow,
        [PieceKind.CookieJar] = CookieJars.Row,
        [PieceKind.PowerBreaker] = PowerBreakers.Row,
        [PieceKind.FruitSlicer] = FruitSlicers.Row,
        [PieceKind.Pineapple] = Pineapples.Row,
        [PieceKind.RocketBox] = RocketBoxes.Row,
        [PieceKind.LockerCake] = LockerCakes.Row,
        [PieceKind.OpenedLockerCake] = LockerCakes.OpenedRow,
        [PieceKind.PowerGenerator] = PowerGenerators.Row,
        [PieceKind.Honeycomb] = Honeycombs.Row,
        [PieceKind.ColourGenerator] = ColourGenerators.Row,
        [PieceKind.HoneyBee] = HoneyBees.Row,
        [PieceKind.JamSlice] = JamSlices.Row,
        [PieceKind.RainbowGenerator] = RainbowGenerators.Row,
    };

    /// <summary>
    /// No level places pieces with the number 30 and nothing makes one, but each number below PieceKind.Count needs a
    /// row.
    /// </summary>
    private static ThingRules Piece30 =>
        new(HammerProof | Swappable | PlainForBlasts | NotInHints | Stays | BlocksIceBags | Shields | HitAcrossStick)
        {
            ReactsTo = (hit, _) => hit.BySwipe,
        };

    /// <summary>By kind. A missing row fails with the first board, not in the middle of a move.</summary>
    internal static readonly ThingRules[] All = ListByKind();

    /// <summary>
    /// It has no traits, hit rules, picture, forms or orders, but its ReactsTo keeps the default
    /// and answers true. It is set after All, so ListByKind would find null here.
    /// </summary>
    private static readonly ThingRules Unknown = new(None);

    /// <summary>A number that is no kind has rules that say nothing.</summary>
    internal static ThingRules RulesOf(int kind) => kind is >= 0 and < PieceKind.Count ? All[kind] : Unknown;

    /// <summary>
    /// Checks both directions: no row may lie past the end of the array, and no place in the array
    /// may lack a row.
    /// </summary>
    private static ThingRules[] ListByKind()
    {
        // Without this check such a row would be dropped silently: with a Count of 5, the range
        // below gives 0 to 4, and a row for 5 would never be copied.
        if (Rows.Keys.Max() >= PieceKind.Count)
            throw new InvalidOperationException("PieceKind.Count does not reach the last kind of pieces");
        // Counting up from 0 puts the row of kind 3 at index 3, which RulesOf relies on.
        return [.. Enumerable.Range(0, PieceKind.Count).Select(RowOf)];
    }

    /// <summary>
    /// A missing key gives null, as ThingRules is a class, and the exception then names the number
    /// that lacks a row.
    /// </summary>
    private static ThingRules RowOf(int kind) =>
        Rows.GetValueOrDefault(kind)
        ?? throw new InvalidOperationException($"The kind of objects {kind} has no row in ThingKinds.cs");
}
