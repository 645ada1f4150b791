namespace Pelloria.Game;

/// <summary>
/// Lists the rows of all things: what each kind of pieces is like, and how levels name and order it. The rows
/// themselves stand in the files of the things.
/// </summary>
public partial class Board
{
    public static Trait TraitsOf(int kind) => kind is >= 0 and < PieceKind.Count ? Kinds.All[kind].Traits : Trait.None;

    /// <summary>A number that is no kind has a row that says nothing.</summary>
    internal static ThingRules RulesOf(int kind) =>
        kind is >= 0 and < PieceKind.Count ? Kinds.All[kind] : Kinds.Unknown;

    /// <summary>
    /// The form that a word of a written board means: the one with its count, else the first one. A word without a
    /// colour prefers a form without colours.
    /// </summary>
    internal static ThingForm? WrittenForm(CasePiece word)
    {
        List<ThingForm> forms = [.. RulesOf(word.Kind).Forms.Where(form => form.Make is not null)];
        return forms.Find(form => form.WrittenCount is { } count && count == word.Count)
            ?? forms.Find(form => word.Colour == 0 && !form.HasColours)
            ?? forms.FirstOrDefault();
    }

    /// <summary>
    /// A class of its own, so that the rows are made on first use, when all static fields that they name are set.
    /// </summary>
    private static class Kinds
    {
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
            [PieceKind.CookieDoll] = Flowers.DollRow,
            [PieceKind.WaterDrop] = WaterDrops.Row,
            [PieceKind.Piece30] = Piece30Row,
            [PieceKind.Plus] = SpecialSweets.PlusRow,
            [PieceKind.FreezeBlast] = SpecialSweets.FreezeBlastRow,
            [PieceKind.IceCreamCup] = IceCreamMachines.CupRow,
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
            [PieceKind.Pineapple] = FruitSlicers.PineappleRow,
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

        internal static readonly ThingRules Unknown = new(Trait.None);

        /// <summary>By kind. A missing row fails with the first board, not in the middle of a move.</summary>
        internal static readonly ThingRules[] All =
            Rows.Keys.Max() < PieceKind.Count
                ?
                [
                    .. Enumerable
                        .Range(0, PieceKind.Count)
                        .Select(kind =>
                            Rows.GetValueOrDefault(kind)
                            ?? throw new InvalidOperationException($"The kind of objects {kind} has no row")
                        ),
                ]
                : throw new InvalidOperationException("PieceKind.Count does not reach the last kind of pieces");

        /// <summary>Things that are no objects: covers, and what lies over several cells.</summary>
        internal static readonly ThingRules[] Others =
        [
            Clouds.Row, LayerStacks.Row, FrozenFruits.Row, SpreadJams.Row,
            Popsicles.Row, HiddenObjects.Row, Cones.Row, Rings.Row, BigBombRings.Row, BigBombs.Row, BigWorms.Row,
        ];
    }

    /// <summary>What the rows say, found by the numbers that levels use.</summary>
    internal static class Tables
    {
        private static readonly ThingRules[] Things = [.. Kinds.All, .. Kinds.Others];

        internal static readonly ThingForm[] Forms = [.. Things.SelectMany(thing => thing.Forms)];

        internal static readonly Dictionary<int, ThingForm> FormsById = Forms
            .Where(form => form.Id != ThingForm.NotInRows)
            .SelectMany(form => form.Ids.Select(id => (id, form)))
            .ToDictionary(pair => pair.id, pair => pair.form);

        internal static readonly FromTopKind[] FromTop =
        [
            .. Forms.SelectMany(form => form.FromTop.Select(way => way with { Form = form })),
        ];

        internal static readonly Dictionary<int, FromTopKind> FromTopById = FromTop
            .SelectMany(kind => kind.Ids.Select(id => (id, kind)))
            .ToDictionary(pair => pair.id, pair => pair.kind);

        /// <summary>The order's id is its place, so none may be missing.</summary>
        internal static readonly Order[] Orders =
        [
            .. Things
                .SelectMany(thing => thing.Orders.Select(order => order with { Forms = FormsOf(order, thing) }))
                .OrderBy(order => order.Id)
                .Select(
                    (order, id) =>
                        order.Id == id
                            ? order
                            : throw new InvalidOperationException($"The order {id} has no row, or two")
                ),
        ];

        /// <summary>
        /// The forms that count for an order. Specials and endless things have none: there are always enough of them.
        /// </summary>
        private static IReadOnlyList<ThingForm> FormsOf(Order order, ThingRules thing)
        {
            if (order.Asks is { } id)
                return [FormsById[id]];
            var isEndless = (thing.Traits & (Trait.Special | Trait.Endless)) != 0;
            return isEndless ? [] : thing.Forms;
        }
    }
}
