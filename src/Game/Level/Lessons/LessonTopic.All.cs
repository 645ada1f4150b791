/*
 * Ties each thing that a level can contain to a picture, a short tip and the id of its lesson,
 * along with a test that tells whether a level has it. The row builders at the end wrap four ways
 * of asking (cell codes, object ids, an element of the document, a check of its own) into one
 * delegate, so that `In` can put the same question to each row. The table is built once, when the
 * type is first used, but the tests run only when `In` is called. `In` keeps one row per lesson
 * id, then sorts by the level that first teaches it; a lesson id that matches no step's `TextId`
 * counts as level 0 and sinks to the end.
 */
using static Pelloria.Game.LessonTopicChecks;

namespace Pelloria.Game;

/// <summary>
/// The table of all things that lessons teach. Pictures are called after what artists or levels call a thing. The id of
/// its lesson, such as "help_biscuits", says what players know it as.
/// </summary>
public sealed partial record LessonTopic
{
    /// <summary>Ids of the short texts, such as "Match beside it!".</summary>
    private const string MatchIt = "tip_it",
        MatchOnTop = "tip_on",
        MatchBeside = "tip_beside",
        MatchOften = "tip_several",
        MatchInTime = "tip_in_time",
        MatchItsColour = "tip_colour",
        MatchItsColours = "tip_colours",
        BringDown = "tip_down",
        BlocksSwaps = "tip_stick",
        BeQuick = "tip_quick",
        NoTip = "";

    /// <summary>
    /// The order counts: if a level has several things with the same lesson, "How to play" shows the first of them.
    /// </summary>
    public static readonly LessonTopic[] All =
    [
        Cells(picture: "objLayer", tip: MatchOnTop, lesson: "help_jelly", isWanted: HasJelly),
        Cells("Health_4", MatchBeside, "help_biscuits", IsStoneOfOneLayer),
        Cells("Health_2", MatchOften, "help_biscuits", IsStoneOfSeveralLayers),
        Cells("objWalnut_T", MatchOften, "help_wafers", CellCode.IsWafer),
        Cells("objSixLayer", MatchBeside, "help_layers", IsStackOfOneLayer),
        Cells("objSixLayer", MatchOften, "help_layers", IsStackOfSeveralLayers),
        Cells("cloud1", MatchBeside, "help_clouds", CellCode.IsCloud),
        Cells("Obj_Frozenfruit", MatchBeside, "help_frozen_fruit", code => code == CellCode.FrozenFruit),
        Cells("WiredBlock", MatchIt, "help_wires", CellCode.IsWired),
        Cells("spread-object", MatchBeside, "help_spread_jam", CellCode.IsSpreadJam),
        Listed("water-drop", MatchIt, "help_trays", "FlowerObjectiveCount"),
        Other("clock", BeQuick, "help_clock", LevelClock.HasSeconds),
        Objects("sweet-seconds", MatchIt, "help_extra_time", LevelId.ExtraTime),
        Other("stick", BlocksSwaps, "help_sticks", level => HasStick(level, isBreakable: false)),
        Other("stickBreakable", BlocksSwaps, "help_red_sticks", level => HasStick(level, isBreakable: true)),
        Objects("Licorice", MatchBeside, "help_licorice", LevelId.Licorice, LevelId.DoubleLicorice),
        Objects("Obj-ClrShell", MatchItsColour, "help_colour_shells", LevelId.ShelledLicorices),
        Objects("mine", MatchBeside, "help_mines", LevelId.Mine),
        Objects("objHoneyComb", MatchItsColour, "help_honey_jar", LevelId.HoneyJars),
        Objects("flower-1", MatchIt, "help_flowers", LevelId.Flower),
        Objects("objGift", MatchIt, "help_gift_box", LevelId.GiftBoxes),
        Objects("objObjectB", MatchIt, "help_wobble_toy", LevelId.WobbleToys),
        Objects("EMOpenClose-open", MatchBeside, "help_oven", LevelId.OvenOpen, LevelId.OvenClosed),
        Objects("Candy_6_key", MatchIt, "help_keys", LevelId.Locks),
        Objects("party-pack", MatchBeside, "help_party_pack", LevelId.PartyPack),
        Objects("openClose", MatchBeside, "help_cage", LevelId.Cage),
        Objects("Squeezzer_1", MatchBeside, "help_paint_pen", LevelId.RocketBoxes),
        Objects("objButterflyObj", MatchItsColour, "help_butterfly", LevelId.Butterflies),
        Objects("pineApple", BringDown, "help_pineapple", LevelId.Pineapple),
        Listed("Glass_02", BringDown, "help_ingredients", "Ingredient"),
        Objects("pretzel", MatchIt, "help_pretzels", LevelId.PretzelJar),
        Objects("appleBasket", MatchBeside, "help_cookie_jar", LevelId.CookieJar),
        Objects("Candy_1_Diamond", MatchItsColour, "help_ice_bags", LevelId.IceBags),
        Objects("ColorGun_1", MatchBeside, "help_colour_generator", LevelId.ColourGenerators),
        Objects("PowerGenerator", MatchBeside, "help_power_generator", LevelId.PowerGenerators),
        Objects("RainbowGen_5", MatchBeside, "help_rainbow_generator", LevelId.RainbowGenerator),
        Objects("HoneyBee-4", MatchBeside, "help_honey_bee", LevelId.HoneyBees),
        Objects("ObjPowerBreak", MatchBeside, "help_power_breaker", LevelId.PowerBreaker),
        Objects("locker_object", MatchBeside, "help_locker_cake", LevelId.LockerCake),
        Objects("double-counter", MatchBeside, "help_doughnuts", LevelId.DoughnutBox),
        Objects("objYogurt", MatchIt, "help_ice_cream", LevelId.IceCreamMachine),
        Objects("candyBag1", MatchIt, "help_candy_bag", LevelId.CandyBags),
        Objects("objRobot1", MatchInTime, "help_jelly_monster", LevelId.JellyMonsters),
        Objects("bugPositive", MatchBeside, "help_good_bug", LevelId.GoodBug),
        Objects("positive-egg", MatchOften, "help_good_bug", LevelId.GoodEgg),
        Objects("spider1", MatchBeside, "help_spider", LevelId.Spider),
        Objects("mysteryObj3", MatchIt, "help_mystery", LevelId.Mysteries),
        Objects("counter_1", MatchInTime, "help_counter", LevelId.Counters, LevelId.BigCounters),
        .. BirdShapes.Numbers.Select(shape => Bird($"princess{shape}")),
        Listed("ObjJamSlice", MatchItsColours, "help_jam_slice", "JamSliceBlockX"),
        Other("ObjBigWorm", MatchBeside, "help_big_worm", level => HasBigWorm(level, isCaged: false)),
        Other("ObjBigWorm-caged", MatchBeside, "help_caged_worm", level => HasBigWorm(level, isCaged: true)),
        Listed("shapedHcObj", MatchItsColour, "help_honeycomb", "ShapedHCBlockX"),
        Listed("pop_1", MatchBeside, "help_popsicle", "IceCreamBlockX"),
        Listed("cone3_1", MatchBeside, "help_cone", "coneBlockX"),
        Listed("bigBomb2x2", MatchBeside, "help_big_bomb", "BigBombBlockX"),
        Listed("HiddenObj", MatchOnTop, "help_hidden_object", "hiddenObjBlockX"),
        Other("snowball", MatchBeside, "help_snow", DoesBossThrowSnow),
        Listed("HiddenObjBoss2", MatchOnTop, "help_bear", "bearsBlockX"),

        // These take more words than a tip has.
        Listed("teleports", NoTip, "help_teleports", "teleportBlocks"),
        Other("belt", NoTip, "help_belts", HasBeltsThatWait),
        // A level with bees has the honey jars that they make.
        Objects("objHoneyComb", NoTip, "help_honey_jar", LevelId.HoneyBees),
        Objects("PlusArrowBlock1", NoTip, "help_arrows", LevelId.PlusArrow),
        Listed("star-tiles", NoTip, "help_positive_area", "posAreaX"),
        Listed("cake-box", NoTip, "help_ring", "RingBlockX"),
        Listed("bigBombCake", NoTip, "help_big_bomb_ring", "newRingBlockX"),
        Other("boss", NoTip, "help_boss", HasBoss),
        Listed("tube-worm", NoTip, "help_worm", "wormsBlockX"),
        Objects("bad-bug", NoTip, "help_bad_bug", LevelId.BadBug, LevelId.BadEgg),
        Other("frog", NoTip, "help_frog", HasFrog),
    ];

    // ---- Kinds of rows ----

    /// <summary>A thing that a level notes as the code of a cell.</summary>
    private static LessonTopic Cells(string picture, string tip, string lesson, Func<int, bool> isWanted) =>
        new(picture, tip, lesson, (_, contents) => contents.CountCells(isWanted) > 0);

    /// <summary>A thing that lies on a cell, under one of these ids.</summary>
    private static LessonTopic Objects(string picture, string tip, string lesson, params int[] ids) =>
        new(picture, tip, lesson, (_, contents) => ids.Sum(contents.CountThings) > 0);

    /// <summary>A thing that has an element of its own in the level's document.</summary>
    private static LessonTopic Listed(string picture, string tip, string lesson, string element) =>
        new(picture, tip, lesson, (level, _) => level.HasValue(element));

    /// <summary>A thing for which a level has to be asked in another way.</summary>
    private static LessonTopic Other(string picture, string tip, string lesson, Func<LevelDocument, bool> isOn) =>
        new(picture, tip, lesson, (level, _) => isOn(level));

    /// <summary>
    /// Makes the row for one bird shape; the table calls this once for each number in
    /// `BirdShapes.Numbers`. The test compares names: a shape number 3 would give the picture
    /// "princess3", and that row is on only if `BirdShapes.IconFor` returns exactly "princess3" for
    /// the level. The prefix in the table and the names from `IconFor` must therefore stay the
    /// same, or no bird row matches and the level's list lacks its bird. The rows share one lesson
    /// id, of which `In` keeps the first match, so a looser test that accepted any bird would show
    /// the first shape's picture for all of them.
    /// </summary>
    private static LessonTopic Bird(string picture) =>
        new(picture, MatchBeside, "help_bird", (level, _) => BirdShapes.IconFor(level) == picture);
}
