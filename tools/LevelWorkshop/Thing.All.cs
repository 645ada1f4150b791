/*
 * Builds the table through which a thing's name in the plan leads to the code that puts it on a
 * level. Each entry comes from a factory such as Jelly, Cover, Single or Free, which wraps its
 * arguments in a delegate; nothing touches a board until that delegate runs with a Draft. The
 * delegate writes codes, ids or elements to the draft and, for many things, also asks for the
 * matching goal. Factories set a default Part, such as Wall for covers and Large for Free, and the
 * with expressions after them replace it and add words, places and flags.
 */
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// The list of all things, by the names that the plan has for them. The plain number in each line is how many there are
/// in a level of usual length (<see cref="Usual"/>).
/// </summary>
public sealed partial record Thing
{
    /// <summary>
    /// Keys are taken from Name after all with expressions have run, and ToDictionary throws on a
    /// repeated name, so a duplicate makes the initialisation of the whole type fail. Static fields
    /// in other parts of this type, such as ReadyPairs, may not be set yet while this list is
    /// built, so entries may read them only inside their delegates; constants like ThreeStones are
    /// fine. The order of codes in a Mixed entry matters: with three codes and a farthest distance
    /// of 4, distances 0 and 1 get the first, 2 and 3 the second, 4 the third. Thus mixedjam, being
    /// reversed, has its highest code in the middle.
    /// </summary>
    public static readonly Dictionary<string, Thing> All = new Thing[]
    {
        // ---- Covers ----

        Jelly("jelly", CellCode.Jelly, 30),
        Jelly("thickjelly", CellCode.StrongJelly, 20),
        Jelly("wiredjelly", CellCode.FirstWired + 1, 14),
        Cover("wires", CellCode.LastWired, 12) with { Part = Part.Layer, IsGoal = false },
        Cover("biscuits", CellCode.LastStone, 18, Objective.Stone),
        Cover("thickbiscuits", CellCode.TwoStones, 12, Objective.Stone) with { Words = "thick biscuits" },
        Cover("wafers", CellCode.LastWafer, 10, Objective.Stone),
        OrderedCover("boxes", CellCode.FirstLayerStack + 1, 10, OrderId.LayerStack),
        OrderedCover("clouds", CellCode.FirstCloud, 12, OrderId.Cloud),
        OrderedCover("fruit", CellCode.FrozenFruit, 14, OrderId.FrozenFruit) with { Words = "frozen fruit" },

        // ---- Things on single cells ----

        Single("licorice", LevelId.Licorice, 12, OrderId.Licorice),
        Single("thicklicorice", LevelId.DoubleLicorice, 8, OrderId.Licorice) with { Words = "thick licorice" },
        Single("shells", LevelId.ShelledLicorices, 8, OrderId.ShelledLicorice, colours: 2) with
        {
            Words = "shelled licorice",
        },
        Single("jars", LevelId.HoneyJars, 4, OrderId.HoneyJar, colours: 2) with
        {
            Words = "honey jars",
            Places = [PlaceKind.Fence],
        },
        Single("mines", LevelId.Mine, 6, OrderId.Mine) with { Part = Part.Field },
        Single("toys", LevelId.WobbleToys, 8, OrderId.WobbleToy, colours: 3) with { Words = "wobble toys" },
        Single("gifts", LevelId.GiftBoxes, 6, OrderId.Gift, colours: 2) with { Words = "gift boxes" },
        Single("ovens", LevelId.OvenOpen, 8, OrderId.Oven) with { Part = Part.Field },
        Single("butterflies", LevelId.Butterflies, 5, OrderId.Butterfly, colours: 2) with { Part = Part.Field },
        Single("cages", LevelId.Cage, 8, OrderId.Cage),
        Single("packs", LevelId.PartyPack, 5, OrderId.PartyPack) with { Words = "party packs" },
        Single("pens", LevelId.RocketBoxes, 3, order: null, colours: 1) with
        {
            Part = Part.Field,
            Words = "paint pens",
            Places = [PlaceKind.Press],
            IsGoal = false,
            TakesItsTime = true,
        },
        Single("locks", LevelId.Locks, 3, OrderId.Lock, colours: 2),
        new("flowers", 10, PutBuds) { Part = Part.Field, Words = "buds", TakesItsTime = true },

        // ---- Goals and tools without a thing ----

        Free("sweets", 30, (draft, count, _) => AskForSweets(draft, count, colours: 1)) with { Part = Part.Goal },
        Free("twosweets", 26, (draft, count, _) => AskForSweets(draft, count, colours: 2)) with { Part = Part.Goal },
        Goal("stripes", 5, OrderId.Stripe),
        Free("wrappers", 2, AskForWrappers) with { Part = Part.Goal, TakesItsTime = true },
        Goal("bombs", 1, OrderId.ColourBomb) with { TakesItsTime = true },
        Free("arrows", 3, (draft, _, _) => PutArrows(draft)) with
        {
            Part = Part.Tool,
            Places = [PlaceKind.Neck],
            IsGoal = false,
            TakesItsTime = true,
        },
        Free("sticks", 1, (draft, _, _) => draft.Place.Fences.Count > 0) with
        {
            Part = Part.Tool,
            Places = [PlaceKind.Fence, PlaceKind.Folds],
            IsGoal = false,
        },
        Free("teleports", 1, (draft, _, _) => draft.Place.Teleports.Count > 0) with
        {
            Part = Part.Tool,
            Places = [PlaceKind.Crossing, PlaceKind.Stairs],
            IsGoal = false,
        },
        Free("areas", 1, (draft, _, finder) => AddSpecialArea(draft, finder)) with
        {
            Part = Part.Tool,
            Places = [PlaceKind.Shelves],
            IsGoal = false,
            TakesItsTime = true,
        },

        // ---- Large things, and those that come down ----

        Free("birds", 2, LargeThings.PutBirds) with { Places = [PlaceKind.Giant] },
        Free("worms", 2, LargeThings.PutBigWorms) with { Words = "big worms", TakesItsTime = true },
        Free("jams", 2, LargeThings.PutJamPlates) with { Words = "plates of jam" },
        Free("pineapples", 2.4, ColumnThings.PutPineapples) with { Part = Part.Column, TakesItsTime = true },
        Free("ingredients", 2, ColumnThings.PutIngredients) with
        {
            Part = Part.Column,
            Words = "fruit",
            Places = [PlaceKind.Crossing],
            TakesItsTime = true,
        },
        Single("pretzels", LevelId.PretzelJar, 3, OrderId.PretzelJar) with
        {
            Part = Part.Field,
            Words = "pretzel jars",
            TakesItsTime = true,
        },
        Single("cookiejars", LevelId.CookieJar, 3, order: null) with
        {
            Part = Part.Field,
            Words = "cookie jars",
            TakesItsTime = true,
        },
        new("trays", 2, PutTrays) { Part = Part.Field, Places = [PlaceKind.Spout], TakesItsTime = true },
        Free("boss", 135, (draft, count, _) => AddBoss(draft, count, interval: 0)) with { Part = Part.Goal },
        Free("snowboss", 125, (draft, count, _) => AddBoss(draft, count, interval: 4)) with { Part = Part.Goal },
        Free("bears", 2, LargeThings.PutBears) with { IsGoal = false },
        Free("healers", 1, LargeThings.PutHealingWorms) with { IsGoal = false },
        Free("icebags", 2, ColumnThings.PutIceBags) with
        {
            Part = Part.Column,
            Words = "ice bags",
            Places = [PlaceKind.Shafts],
            TakesItsTime = true,
        },
        Free("honeycombs", 4, LargeThings.PutHoneycombs) with { Places = [PlaceKind.Fence] },
        Free("cakes", 3, LargeThings.PutCakeBoxes),
        Free("bombrings", 2, LargeThings.PutSlottedBombs) with { Words = "bomb cakes" },
        Free("popsicles", 4, LargeThings.PutPopsicles),
        Free("bigbombs", 1, LargeThings.PutBigBombs) with { Words = "big bombs" },
        Free("cones", 2, LargeThings.PutCones) with { TakesItsTime = true },
        Free("cagedworms", 2, LargeThings.PutCagedWorms) with { Words = "caged worms", TakesItsTime = true },
        Free("hidden", 3, LargeThings.PutHiddenSweets) with { Words = "sweets under paper" },
        Free("belts", 1, (draft, _, finder) => AddBelt(draft, finder.Random)) with
        {
            Part = Part.Tool,
            Places = [PlaceKind.Bakery],
            IsGoal = false,
        },

        // ---- Things that act by themselves ----

        Single("paintpots", LevelId.ColourGenerators, 2, order: null, colours: 1) with
        {
            Part = Part.Field,
            Words = "paint pots",
            IsGoal = false,
        },
        Single("glasses", LevelId.PowerGenerators, 3, order: null, colours: 2) with
        {
            Part = Part.Field,
            Words = "glasses with specials",
            IsGoal = false,
        },
        Single("rainbows", LevelId.RainbowGenerator, 2, order: null) with
        {
            Part = Part.Field,
            Words = "rainbow rings",
            IsGoal = false,
        },
        Single("bees", LevelId.HoneyBees, 2, order: null, colours: 2) with { Words = "honey bees" },
        Single("breakers", LevelId.PowerBreaker, 5, OrderId.PowerBreaker) with { Words = "balls in shells" },
        Single("lockers", LevelId.LockerCake, 10, OrderId.LockerCake) with { Words = "boxed cakes" },
        Single("doughnuts", LevelId.DoughnutBox, 4, order: null) with
        {
            Part = Part.Field,
            Words = "doughnut boxes",
            IsGoal = false,
        },
        Single("yogurts", LevelId.IceCreamMachine, 2, order: null) with
        {
            Part = Part.Field,
            Words = "yogurt machines",
        },
        Single("bags", LevelId.CandyBags, 4, order: null, colours: 2) with { Words = "candy bags", Sinks = true },
        Free("monsters", 2, ColumnThings.PutMonsters) with
        {
            Part = Part.Column,
            Words = "jelly monsters",
            TakesItsTime = true,
        },
        Single("goodbugs", LevelId.GoodBug, 3, OrderId.GoodBug) with { Words = "good bugs" },
        Single("badeggs", LevelId.BadEgg, 2, order: null) with
        {
            Part = Part.Field,
            Words = "eggs of bad bugs",
            IsGoal = false,
        },
        Single("badbugs", LevelId.BadBug, 2, order: null) with
        {
            Part = Part.Field,
            Words = "bad bugs",
            IsGoal = false,
        },
        Single("spiders", LevelId.Spider, 2, order: null) with { Part = Part.Field, IsGoal = false },
        Single("mysteries", LevelId.Mysteries, 5, order: null, colours: 3) with { Part = Part.Field, IsGoal = false },
        Single("counters", LevelId.Counters, 3, order: null, colours: 2) with { Part = Part.Field, IsGoal = false },
        Single("bigcounters", LevelId.BigCounters, 2, order: null, colours: 2) with
        {
            Part = Part.Field,
            Words = "big counters",
            IsGoal = false,
        },
        OrderedCover("spreadjam", CellCode.LastSpreadJam, 5, OrderId.SpreadJam) with
        {
            Part = Part.Room,
            Words = "spreading jam",
        },
        Free("frogs", 1, (draft, _, _) => LetFrogsIn(draft)) with { Part = Part.Tool, IsGoal = false },

        // ---- Mixes of what is known: several thicknesses and what lies under them, specials that stand ready or fall
        // in

        Mixed(
            "mixedbiscuits",
            14,
            [CellCode.LastStone, CellCode.TwoStones, ThreeStones],
            Objective.Stone
        ) with
        {
            Words = "thin and thick biscuits",
        },
        Mixed("mixedwafers", 8, [CellCode.LastWafer, CellCode.LastWafer - 1], Objective.Stone) with
        {
            Words = "thick wafers",
        },
        Mixed("mixedboxes", 9, Upward(CellCode.FirstLayerStack), order: OrderId.LayerStack) with
        {
            Words = "low and tall boxes",
        },
        Mixed("mixedclouds", 10, Upward(CellCode.FirstCloud), order: OrderId.Cloud) with
        {
            Words = "thin and thick clouds",
        },
        Mixed("mixedwires", 12, Upward(CellCode.FirstWired)) with { Part = Part.Layer, IsGoal = false },
        Mixed("mixedjam", 5, [.. Upward(CellCode.FirstSpreadJam).Reverse()], order: OrderId.SpreadJam) with
        {
            Part = Part.Room,
            Words = "spreading jam",
        },
        Mixed("mixedjelly", 24, [CellCode.StrongJelly, CellCode.Jelly]) with { Part = Part.Layer },
        Free("pairs", 1, PutReadyPairs) with { Part = Part.Tool, IsGoal = false },
        new("presents", 4, PutReadySpecials) { Words = "ready specials", IsGoal = false },
        Free("treats", 1, (draft, _, _) => FallingThings.LetTreatIn(draft)) with { Part = Part.Tool, IsGoal = false },
        Free("litter", 1, (draft, _, _) => FallingThings.LetLitterIn(draft)) with { Part = Part.Tool, IsGoal = false },
        Free("more", 1, (draft, _, _) => FallingThings.LetMoreIn(draft)) with { Part = Part.Tool, IsGoal = false },
        Single("extramoves", LevelId.ExtraMoves, 3, order: null) with
        {
            Part = Part.Field,
            Words = "extra moves",
            IsGoal = false,
        },
        Single("extratime", LevelId.ExtraTime, 2, order: null) with
        {
            Part = Part.Field,
            Words = "extra time",
            IsGoal = false,
        },
        Single("dolls", LevelId.CookieDoll, 4, order: null) with
        {
            Part = Part.Field,
            Words = "cookie dolls",
            IsGoal = false,
        },
        Single("baskets", LevelId.CookieJars, 2, order: null, colours: 2) with
        {
            Part = Part.Field,
            Words = "fruit baskets",
        },
        Single("eggs", LevelId.GoodEgg, 3, OrderId.GoodBug) with { Words = "eggs of good bugs" },
    }.ToDictionary(thing => thing.Name);

    /// <summary>Each thickness of stones has three codes, the thicker ones first.</summary>
    private const int ThreeStones = CellCode.TwoStones - 3;

    /// <summary>A code of a cell and the next two.</summary>
    private static int[] Upward(int code) => [code, code + 1, code + 2];
}
