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
            [ObjectKind.TimerBomb] = TimerBombRow,
            [ObjectKind.ExtraTime] = ExtraTimeRow,
            [ObjectKind.ExtraMoves] = ExtraMovesRow,
            [ObjectKind.Licorice] = LicoriceRow,
            [ObjectKind.Special] = SpecialRow,
            [ObjectKind.Rock] = Frogs.RockRow,
            [ObjectKind.Frog] = Frogs.FrogRow,
            [ObjectKind.GiftBox] = GiftBoxRow,
            [ObjectKind.CollectorJar] = CollectorJarRow,
            [ObjectKind.Key] = KeyRow,
            [ObjectKind.Lock] = LockRow,
            [ObjectKind.Ingredient] = IngredientRow,
            [ObjectKind.Pretzel] = PretzelRow,
            [ObjectKind.Bug] = BugRow,
            [ObjectKind.Egg] = EggRow,
            [ObjectKind.Cross] = CrossRow,
            [ObjectKind.WobbleToy] = WobbleToyRow,
            [ObjectKind.ObjectA] = ObjectARow,
            [ObjectKind.ObjectD] = ObjectDRow,
            [ObjectKind.Flower] = FlowerRow,
            [ObjectKind.PartyPack] = PartyPackRow,
            [ObjectKind.ColourDiamond] = ColourDiamondRow,
            [ObjectKind.WrapperPlus] = WrapperPlusRow,
            [ObjectKind.CookieDoll] = CookieDollRow,
            [ObjectKind.WaterDrop] = WaterDropRow,
            [ObjectKind.Object30] = Object30Row,
            [ObjectKind.Plus] = PlusRow,
            [ObjectKind.FreezeBlast] = FreezeBlastRow,
            [ObjectKind.IceCreamCup] = IceCreamCupRow,
            [ObjectKind.IceCreamFiller] = IceCreamFillerRow,
            [ObjectKind.Counter] = CounterRow,
            [ObjectKind.Star] = StarRow,
            [ObjectKind.CandyBag] = CandyBagRow,
            [ObjectKind.Butterfly] = ButterflyRow,
            [ObjectKind.JellyMonster] = JellyMonsterRow,
            [ObjectKind.Mystery] = MysteryRow,
            [ObjectKind.Cage] = CageRow,
            [ObjectKind.Mine] = MineRow,
            [ObjectKind.Ghost] = GhostRow,
            [ObjectKind.Oven] = OvenRow,
            [ObjectKind.DoughnutBox] = DoughnutBoxRow,
            [ObjectKind.Doughnut] = DoughnutRow,
            [ObjectKind.RocketSquare] = RocketSquareRow,
            [ObjectKind.FruitBasket] = FruitBasketRow,
            [ObjectKind.PowerBreaker] = PowerBreakerRow,
            [ObjectKind.FruitSlicer] = FruitSlicerRow,
            [ObjectKind.Pineapple] = PineappleRow,
            [ObjectKind.RocketBox] = RocketBoxRow,
            [ObjectKind.LockerCake] = LockerCakeRow,
            [ObjectKind.OpenedLockerCake] = OpenedLockerCakeRow,
            [ObjectKind.PowerGenerator] = PowerGeneratorRow,
            [ObjectKind.ShapedHoneycomb] = ShapedHoneycombRow,
            [ObjectKind.ColourGenerator] = ColourGeneratorRow,
            [ObjectKind.HoneyBee] = HoneyBeeRow,
            [ObjectKind.JamSlice] = JamSliceRow,
            [ObjectKind.RainbowGenerator] = RainbowGeneratorRow,
        };

        internal static readonly Thing Unknown = new(Trait.None);

        /// <summary>By kind. One without a row ends the program with the first board, not in the middle of a move.</summary>
        internal static readonly Thing[] All = [.. Enumerable.Range(0, ObjectKind.Count)
            .Select(kind => Rows.GetValueOrDefault(kind) ?? throw new InvalidOperationException($"The kind of objects {kind} has no row"))];

        /// <summary>Things that are no objects: covers, and what lies over several cells.</summary>
        internal static readonly Thing[] Others =
        [
            CloudRow, SixLayerRow, FrozenFruitRow, SpreadJamRow, PopsicleRow, HiddenObjectRow, ConeRow, RingRow, BigBombRingRow, BigBombRow, BigWormRow,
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
