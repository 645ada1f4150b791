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
            [ObjectKind.Candy] = CandyRow,
            [ObjectKind.StripeUp] = StripeUpRow,
            [ObjectKind.StripeSide] = StripeSideRow,
            [ObjectKind.Wrapper] = WrapperRow,
            [ObjectKind.ColourBomb] = ColourBombRow,
            [ObjectKind.TimerBomb] = TimesAndMoves.TimerBombRow,
            [ObjectKind.ExtraTime] = TimesAndMoves.ExtraTimeRow,
            [ObjectKind.ExtraMoves] = TimesAndMoves.ExtraMovesRow,
            [ObjectKind.Licorice] = Licorices.LicoriceRow,
            [ObjectKind.Special] = SpecialRow,
            [ObjectKind.Rock] = Frogs.RockRow,
            [ObjectKind.Frog] = Frogs.FrogRow,
            [ObjectKind.GiftBox] = GiftBoxes.GiftBoxRow,
            [ObjectKind.CollectorJar] = HoneyJars.CollectorJarRow,
            [ObjectKind.Key] = KeysAndLocks.KeyRow,
            [ObjectKind.Lock] = KeysAndLocks.LockRow,
            [ObjectKind.Ingredient] = Ingredients.IngredientRow,
            [ObjectKind.Pretzel] = PretzelJars.PretzelRow,
            [ObjectKind.Bug] = Creatures.BugRow,
            [ObjectKind.Egg] = Eggs.EggRow,
            [ObjectKind.Cross] = CrossRow,
            [ObjectKind.WobbleToy] = WobbleToys.WobbleToyRow,
            [ObjectKind.ObjectA] = Painters.ObjectARow,
            [ObjectKind.ObjectD] = Painters.ObjectDRow,
            [ObjectKind.Flower] = Flowers.FlowerRow,
            [ObjectKind.PartyPack] = PartyPacks.PartyPackRow,
            [ObjectKind.ColourDiamond] = IceBags.ColourDiamondRow,
            [ObjectKind.WrapperPlus] = WrapperPlusRow,
            [ObjectKind.CookieDoll] = Flowers.CookieDollRow,
            [ObjectKind.WaterDrop] = Trays.WaterDropRow,
            [ObjectKind.Object30] = Object30Row,
            [ObjectKind.Plus] = PlusRow,
            [ObjectKind.FreezeBlast] = FreezeBlastRow,
            [ObjectKind.IceCreamCup] = IceCreamMachines.IceCreamCupRow,
            [ObjectKind.IceCreamFiller] = IceCreamMachines.IceCreamFillerRow,
            [ObjectKind.Counter] = Counters.CounterRow,
            [ObjectKind.Star] = Stars.StarRow,
            [ObjectKind.CandyBag] = CandyBags.CandyBagRow,
            [ObjectKind.Butterfly] = Butterflies.ButterflyRow,
            [ObjectKind.JellyMonster] = JellyMonsters.JellyMonsterRow,
            [ObjectKind.Mystery] = Mysteries.MysteryRow,
            [ObjectKind.Cage] = Cages.CageRow,
            [ObjectKind.Mine] = Mines.MineRow,
            [ObjectKind.Ghost] = GhostSweets.GhostRow,
            [ObjectKind.Oven] = Ovens.OvenRow,
            [ObjectKind.DoughnutBox] = Doughnuts.DoughnutBoxRow,
            [ObjectKind.Doughnut] = Doughnuts.DoughnutRow,
            [ObjectKind.RocketSquare] = RocketSquareRow,
            [ObjectKind.FruitBasket] = CookieJars.FruitBasketRow,
            [ObjectKind.PowerBreaker] = PowerBreakers.PowerBreakerRow,
            [ObjectKind.FruitSlicer] = FruitSlicers.FruitSlicerRow,
            [ObjectKind.Pineapple] = FruitSlicers.PineappleRow,
            [ObjectKind.RocketBox] = RocketBoxes.RocketBoxRow,
            [ObjectKind.LockerCake] = LockerCakes.LockerCakeRow,
            [ObjectKind.OpenedLockerCake] = LockerCakes.OpenedLockerCakeRow,
            [ObjectKind.PowerGenerator] = PowerGenerators.PowerGeneratorRow,
            [ObjectKind.ShapedHoneycomb] = Honeycombs.ShapedHoneycombRow,
            [ObjectKind.ColourGenerator] = ColourGenerators.ColourGeneratorRow,
            [ObjectKind.HoneyBee] = HoneyBees.HoneyBeeRow,
            [ObjectKind.JamSlice] = JamSlices.JamSliceRow,
            [ObjectKind.RainbowGenerator] = RainbowGenerators.RainbowGeneratorRow,
        };

        internal static readonly Thing Unknown = new(Trait.None);

        /// <summary>By kind. One without a row ends the program with the first board, not in the middle of a move.</summary>
        internal static readonly Thing[] All = [.. Enumerable.Range(0, ObjectKind.Count)
            .Select(kind => Rows.GetValueOrDefault(kind) ?? throw new InvalidOperationException($"The kind of objects {kind} has no row"))];

        /// <summary>Things that are no objects: covers, and what lies over several cells.</summary>
        internal static readonly Thing[] Others =
        [
            Clouds.CloudRow, SixLayers.SixLayerRow, FrozenFruits.FrozenFruitRow, SpreadJams.SpreadJamRow, Popsicles.PopsicleRow, HiddenObjects.HiddenObjectRow, Cones.ConeRow, Rings.RingRow, BigBombRings.BigBombRingRow, BigBombs.BigBombRow, BigWorms.BigWormRow,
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
        internal static readonly Order[] Orders = [.. Things.SelectMany(thing => thing.Orders.Select(order => order with { Forms = FormsOf(order, thing) })).OrderBy(order => order.Id)
            .Select((order, id) => order.Id == id ? order : throw new InvalidOperationException($"The order {id} has no row, or two"))];

        private static IReadOnlyList<Form> FormsOf(Order order, Thing thing) =>
            order.Asks is { } id ? [FormsById[id]] : (thing.Traits & (Trait.Special | Trait.Endless)) == 0 ? thing.Forms : [];
    }
}
