/*
 * Maps the number of a piece kind to its ThingRules. The rows are gathered in a dictionary and
 * then laid out once as an array in which the index is the kind, so that RulesOf needs only a
 * range check and an array read. Trait.Has asks RulesOf, and ThingTables goes through the whole
 * array for forms and orders. The static fields are set from top to bottom, so the dictionary has
 * to stand above the array that is built from it.
 */
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Says what each kind of pieces is like. The rules themselves stand at the end of the files of the things, and a new
/// thing gets its line here.
/// </summary>
internal static class ThingKinds
{
    /// <summary>
    /// The order of the rows does not matter, as ListByKind sorts them by number. A kind written
    /// twice raises no error: the later row replaces the earlier one. While these rows are made,
    /// All is still null, so the rules named here must not ask RulesOf or Trait.Has as they are
    /// built.
    /// </summary>
    private static readonly Dictionary<int, ThingRules> RulesByKind = new()
    {
        [PieceKind.Sweet] = Sweets.SweetRules,
        [PieceKind.StripeUp] = SpecialSweets.StripeUpRules,
        [PieceKind.StripeSide] = SpecialSweets.StripeSideRules,
        [PieceKind.Wrapper] = SpecialSweets.WrapperRules,
        [PieceKind.ColourBomb] = SpecialSweets.ColourBombRules,
        [PieceKind.TimerBomb] = TimerBombs.Rules,
        [PieceKind.ExtraTime] = ExtraTimes.Rules,
        [PieceKind.ExtraMoves] = ExtraMoves.Rules,
        [PieceKind.Licorice] = Licorices.Rules,
        [PieceKind.SpecialSweet] = RareSpecials.SpecialRules,
        [PieceKind.Rock] = Rocks.Rules,
        [PieceKind.Frog] = Frogs.Rules,
        [PieceKind.GiftBox] = GiftBoxes.Rules,
        [PieceKind.CollectorJar] = HoneyJars.Rules,
        [PieceKind.Key] = LockKeys.Rules,
        [PieceKind.Lock] = Locks.Rules,
        [PieceKind.Ingredient] = Ingredients.Rules,
        [PieceKind.Pretzel] = Pretzels.Rules,
        [PieceKind.Creature] = Creatures.Rules,
        [PieceKind.Egg] = Eggs.Rules,
        [PieceKind.Cross] = RareSpecials.CrossRules,
        [PieceKind.WobbleToy] = WobbleToys.Rules,
        [PieceKind.Chameleon] = Chameleons.Rules,
        [PieceKind.Painter] = Painters.Rules,
        [PieceKind.Flower] = Flowers.Rules,
        [PieceKind.PartyPack] = PartyPacks.Rules,
        [PieceKind.IceBag] = IceBags.Rules,
        [PieceKind.WrapperPlus] = RareSpecials.WrapperPlusRules,
        [PieceKind.CookieDoll] = CookieDolls.Rules,
        [PieceKind.WaterDrop] = WaterDrops.Rules,
        [PieceKind.Unused] = Unused,
        [PieceKind.Plus] = RareSpecials.PlusRules,
        [PieceKind.FreezeBlast] = RareSpecials.FreezeBlastRules,
        [PieceKind.IceCreamCup] = IceCreamCups.Rules,
        [PieceKind.IceCreamMachine] = IceCreamMachines.Rules,
        [PieceKind.Counter] = Counters.Rules,
        [PieceKind.Star] = Stars.Rules,
        [PieceKind.CandyBag] = CandyBags.Rules,
        [PieceKind.Butterfly] = Butterflies.Rules,
        [PieceKind.JellyMonster] = JellyMonsters.Rules,
        [PieceKind.Mystery] = Mysteries.Rules,
        [PieceKind.Cage] = Cages.Rules,
        [PieceKind.Mine] = Mines.Rules,
        [PieceKind.Ghost] = GhostSweets.Rules,
        [PieceKind.Oven] = Ovens.Rules,
        [PieceKind.DoughnutBox] = DoughnutBoxes.Rules,
        [PieceKind.Doughnut] = Doughnuts.Rules,
        [PieceKind.RocketSquare] = SpecialSweets.RocketSquareRules,
        [PieceKind.CookieJar] = CookieJars.Rules,
        [PieceKind.PowerBreaker] = PowerBreakers.Rules,
        [PieceKind.FruitSlicer] = FruitSlicers.Rules,
        [PieceKind.Pineapple] = Pineapples.Rules,
        [PieceKind.RocketBox] = RocketBoxes.Rules,
        [PieceKind.LockerCake] = LockerCakes.Rules,
        [PieceKind.OpenedLockerCake] = LockerCakes.OpenedRules,
        [PieceKind.PowerGenerator] = PowerGenerators.Rules,
        [PieceKind.Honeycomb] = Honeycombs.Rules,
        [PieceKind.ColourGenerator] = ColourGenerators.Rules,
        [PieceKind.HoneyBee] = HoneyBees.Rules,
        [PieceKind.JamSlice] = JamSlices.Rules,
        [PieceKind.RainbowGenerator] = RainbowGenerators.Rules,
    };

    /// <summary>
    /// No level places pieces with the number 30 and nothing makes one, but each number below PieceKind.Count needs a
    /// row.
    /// </summary>
    private static ThingRules Unused =>
        new(
            HammerProof
                | Swappable
                | PlainForBlasts
                | NotInHints
                | NeverFalls
                | BlocksIceBags
                | Shields
                | HitAcrossStick
        )
        {
            ReactsTo = (hit, _) => hit.BySwap,
        };

    /// <summary>By kind. A missing row fails with the first board, not in the middle of a move.</summary>
    internal static readonly ThingRules[] All = ListByKind();

    /// <summary>
    /// With no traits, Has answers false for each real trait, so callers can pass a number such as
    /// -1 without a check of their own.
    /// </summary>
    private static readonly ThingRules Unknown = new(None);

    /// <summary>A number that is no kind has rules that say nothing.</summary>
    internal static ThingRules RulesOf(int kind) => kind is >= 0 and < PieceKind.Count ? All[kind] : Unknown;

    /// <summary>
    /// Runs once, as the class is initialised. If it throws, the class stays unusable for the rest
    /// of the run.
    /// </summary>
    private static ThingRules[] ListByKind()
    {
        // Count is one more than the highest kind allowed: with a Count of 10, a row for 10 stops
        // here. Otherwise the range below would leave that row out, and RulesOf would answer
        // Unknown for it.
        if (RulesByKind.Keys.Max() >= PieceKind.Count)
            throw new InvalidOperationException("PieceKind.Count does not reach the last kind of pieces");
        // Goes up from 0 without gaps, so that All[kind] is the row of that kind.
        return [.. Enumerable.Range(0, PieceKind.Count).Select(RowOf)];
    }

    /// <summary>
    /// A missing key gives null, which becomes an error that names the number. A row whose rules
    /// are null ends the same way.
    /// </summary>
    private static ThingRules RowOf(int kind) =>
        RulesByKind.GetValueOrDefault(kind)
        ?? throw new InvalidOperationException($"The kind of pieces {kind} has no row in ThingKinds.cs");
}
