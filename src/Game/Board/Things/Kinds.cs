namespace Pelloria.Game;

/// <summary>All kinds of objects. What a row says stands in the file of the thing.</summary>
public partial class GamePlay
{
    public static Trait TraitsOf(int kind) => kind is >= 0 and < ObjectKind.Count ? Kinds.All[kind].Traits : Trait.None;

    /// <summary>An object whose tag is no kind does nothing.</summary>
    private static Thing RuleOf(int kind) => kind is >= 0 and < ObjectKind.Count ? Kinds.All[kind] : Kinds.Unknown;

    /// <summary>The form that a word of a written board means: that with its count, else the first. Without a colour it means one that has none.</summary>
    internal static Form? WrittenForm(CaseObject word)
    {
        List<Form> forms = [.. RuleOf(word.Kind).Forms.Where(form => form.Make is not null)];
        return forms.Find(form => form.Written is { } count && count == word.Count)
            ?? forms.Find(form => word.Colour == 0 && !form.HasColours)
            ?? forms.FirstOrDefault();
    }

    /// <summary>On its own, so that it is made on first use, after everything that the rows name.</summary>
    private static class Kinds
    {
        private static readonly Dictionary<int, Thing> Rows = new()
        {
            [ObjectKind.Candy] = Sweets.CandyRow,
            [ObjectKind.StripeUp] = Sweets.StripeUpRow,
            [ObjectKind.StripeSide] = Sweets.StripeSideRow,
            [ObjectKind.Wrapper] = Sweets.WrapperRow,
            [ObjectKind.ColourBomb] = Sweets.ColourBombRow,
            [ObjectKind.TimerBomb] = TimesAndMoves.TimerBombRow,
            [ObjectKind.ExtraTime] = TimesAndMoves.ExtraTimeRow,
            [ObjectKind.ExtraMoves] = TimesAndMoves.ExtraMovesRow,
            [ObjectKind.Licorice] = Licorices.Row,
            [ObjectKind.Special] = Sweets.SpecialRow,
            [ObjectKind.Rock] = Frogs.RockRow,
            [ObjectKind.Frog] = Frogs.Row,
            [ObjectKind.GiftBox] = GiftBoxes.Row,
            [ObjectKind.CollectorJar] = HoneyJars.Row,
            [ObjectKind.Key] = KeysAndLocks.KeyRow,
            [ObjectKind.Lock] = KeysAndLocks.LockRow,
            [ObjectKind.Ingredient] = Ingredients.Row,
            [ObjectKind.Pretzel] = PretzelJars.Row,
            [ObjectKind.Bug] = Creatures.Row,
            [ObjectKind.Egg] = Eggs.Row,
            [ObjectKind.Cross] = Sweets.CrossRow,
            [ObjectKind.WobbleToy] = WobbleToys.Row,
            [ObjectKind.ObjectA] = Painters.ObjectARow,
            [ObjectKind.ObjectD] = Painters.ObjectDRow,
            [ObjectKind.Flower] = Flowers.Row,
            [ObjectKind.PartyPack] = PartyPacks.Row,
            [ObjectKind.ColourDiamond] = IceBags.Row,
            [ObjectKind.WrapperPlus] = Sweets.WrapperPlusRow,
            [ObjectKind.CookieDoll] = Flowers.DollRow,
            [ObjectKind.WaterDrop] = Trays.DropRow,
            [ObjectKind.Object30] = Object30Row,
            [ObjectKind.Plus] = Sweets.PlusRow,
            [ObjectKind.FreezeBlast] = Sweets.FreezeBlastRow,
            [ObjectKind.IceCreamCup] = IceCreamMachines.CupRow,
            [ObjectKind.IceCreamFiller] = IceCreamMachines.Row,
            [ObjectKind.Counter] = Counters.Row,
            [ObjectKind.Star] = Stars.Row,
            [ObjectKind.CandyBag] = CandyBags.Row,
            [ObjectKind.Butterfly] = Butterflies.Row,
            [ObjectKind.JellyMonster] = JellyMonsters.Row,
            [ObjectKind.Mystery] = Mysteries.Row,
            [ObjectKind.Cage] = Cages.Row,
            [ObjectKind.Mine] = Mines.Row,
            [ObjectKind.Ghost] = GhostSweets.Row,
            [ObjectKind.Oven] = Ovens.Row,
            [ObjectKind.DoughnutBox] = Doughnuts.BoxRow,
            [ObjectKind.Doughnut] = Doughnuts.Row,
            [ObjectKind.RocketSquare] = Sweets.RocketSquareRow,
            [ObjectKind.FruitBasket] = CookieJars.Row,
            [ObjectKind.PowerBreaker] = PowerBreakers.Row,
            [ObjectKind.FruitSlicer] = FruitSlicers.Row,
            [ObjectKind.Pineapple] = FruitSlicers.PineappleRow,
            [ObjectKind.RocketBox] = RocketBoxes.Row,
            [ObjectKind.LockerCake] = LockerCakes.Row,
            [ObjectKind.OpenedLockerCake] = LockerCakes.OpenedRow,
            [ObjectKind.PowerGenerator] = PowerGenerators.Row,
            [ObjectKind.ShapedHoneycomb] = Honeycombs.Row,
            [ObjectKind.ColourGenerator] = ColourGenerators.Row,
            [ObjectKind.HoneyBee] = HoneyBees.Row,
            [ObjectKind.JamSlice] = JamSlices.Row,
            [ObjectKind.RainbowGenerator] = RainbowGenerators.Row,
        };

        internal static readonly Thing Unknown = new(Trait.None);

        /// <summary>By kind. A missing row fails with the first board, not in the middle of a move.</summary>
        internal static readonly Thing[] All = Rows.Keys.Max() < ObjectKind.Count
            ? [.. Enumerable.Range(0, ObjectKind.Count).Select(kind => Rows.GetValueOrDefault(kind) ?? throw new InvalidOperationException($"The kind of objects {kind} has no row"))]
            : throw new InvalidOperationException("ObjectKind.Count does not reach the last kind of objects");

        /// <summary>Things that are no objects: covers, and what lies over several cells.</summary>
        internal static readonly Thing[] Others =
        [
            Clouds.Row, SixLayers.Row, FrozenFruits.Row, SpreadJams.Row,
            Popsicles.Row, HiddenObjects.Row, Cones.Row, Rings.Row, BigBombRings.Row, BigBombs.Row, BigWorms.Row,
        ];
    }

    /// <summary>What the rows say, by the numbers of level documents.</summary>
    internal static class Tables
    {
        private static readonly Thing[] Things = [.. Kinds.All, .. Kinds.Others];

        internal static readonly Form[] Forms = [.. Things.SelectMany(thing => thing.Forms)];

        internal static readonly Dictionary<int, Form> FormsById = Forms.Where(form => form.Id != Form.NotInRows)
            .SelectMany(form => form.Ids.Select(id => (id, form))).ToDictionary(pair => pair.id, pair => pair.form);

        internal static readonly FromTopKind[] FromTop = [.. Forms.SelectMany(form => form.FromTop.Select(way => way with { Form = form }))];

        internal static readonly Dictionary<int, FromTopKind> FromTopById =
            FromTop.SelectMany(kind => kind.Ids.Select(id => (id, kind))).ToDictionary(pair => pair.id, pair => pair.kind);

        /// <summary>The order's id is its place, so none may be missing.</summary>
        internal static readonly Order[] Orders = [.. Things
            .SelectMany(thing => thing.Orders.Select(order => order with { Forms = FormsOf(order, thing) })).OrderBy(order => order.Id)
            .Select((order, id) => order.Id == id ? order : throw new InvalidOperationException($"The order {id} has no row, or two"))];

        private static IReadOnlyList<Form> FormsOf(Order order, Thing thing) =>
            order.Asks is { } id ? [FormsById[id]] : (thing.Traits & (Trait.Special | Trait.Endless)) == 0 ? thing.Forms : [];
    }
}
