namespace Pelloria.Game;

/// <summary>
/// A thing that boards can have, with what its lesson has taught about it. Players who have forgotten it find it again
/// while a level loads, and in "How to play".
/// </summary>
/// <param name="Picture">Name of the picture.</param>
/// <param name="Tip">Id of a text that says in a few words what to do, while a level loads; empty for things that need
/// more words.</param>
/// <param name="Lesson">Id of the text with which the lesson teaches the thing.</param>
/// <param name="IsOn">Whether a level has the thing.</param>
public sealed record TaughtThing(
    string Picture,
    string Tip,
    string Lesson,
    Func<LevelDocument, LevelContents, bool> IsOn
)
{
    public static readonly TaughtThing[] All =
    [
        Cells("objLayer", "tip_on", "help_jelly", code => CellLook.Of(code).JellyCount > 0),
        Cells("Health_4", "tip_beside", "help_biscuits", code => code is CellCode.LastStone or CellCode.LastVacantStone),
        Cells("Health_2", "tip_several", "help_biscuits", code => code <= CellCode.LastStone && CellLook.Of(code).Hits > 1),
        Cells("objWalnut_T", "tip_several", "help_wafers", code => code is >= CellCode.FirstThreeLayer and <= CellCode.LastVacantThreeLayer),
        Cells("objSixLayer", "tip_beside", "help_layers", code => code == CellCode.FirstLayerStack),
        Cells("objSixLayer", "tip_several", "help_layers", code => code != CellCode.FirstLayerStack && CellCode.IsLayerStack(code)),
        Cells("cloud1", "tip_beside", "help_clouds", CellCode.IsCloud),
        Cells("Obj_Frozenfruit", "tip_beside", "help_frozen_fruit", code => code == CellCode.FrozenFruit),
        Cells("WiredBlock", "tip_it", "help_wires", CellCode.IsWired),
        Cells("spread-object", "tip_beside", "help_spread_jam", CellCode.IsSpreadJam),
        Listed("water-drop", "tip_it", "help_trays", "FlowerObjectiveCount"),
        new("clock", "tip_quick", "help_clock", (level, _) => level.Text("Mode") == LevelClock.TimeMode),
        Objects("sweet-seconds", "tip_it", "help_extra_time", LevelId.ExtraTime),
        new("stick", "tip_stick", "help_sticks", (level, _) => level.Descendants("Stick").Exists(stick => !stick.Bool("IsBreakable"))),
        new("stickBreakable", "tip_stick", "help_red_sticks", (level, _) => level.Descendants("Stick").Exists(stick => stick.Bool("IsBreakable"))),
        Objects("Licorice", "tip_beside", "help_licorice", LevelId.Licorice, LevelId.DoubleLicorice),
        Objects("Obj-ClrShell", "tip_colour", "help_colour_shells", LevelId.ShelledLicorices),
        Objects("mine", "tip_beside", "help_mines", LevelId.Mine),
        Objects("objHoneyComb", "tip_colour", "help_honey_jar", LevelId.HoneyJars),
        Objects("flower-1", "tip_it", "help_flowers", LevelId.Flower),
        Objects("objGift", "tip_it", "help_gift_box", LevelId.GiftBoxes),
        Objects("objObjectB", "tip_it", "help_wobble_toy", LevelId.WobbleToys),
        Objects("EMOpenClose-open", "tip_beside", "help_oven", LevelId.OvenOpen, LevelId.OvenClosed),
        Objects("Candy_6_key", "tip_it", "help_keys", LevelId.Locks),
        Objects("party-pack", "tip_beside", "help_party_pack", LevelId.PartyPack),
        Objects("openClose", "tip_beside", "help_cage", LevelId.Cage),
        Objects("Squeezzer_1", "tip_beside", "help_paint_pen", LevelId.RocketBoxes),
        Objects("objButterflyObj", "tip_colour", "help_butterfly", LevelId.Butterflies),
        Objects("pineApple", "tip_down", "help_pineapple", LevelId.Pineapple),
        Listed("Glass_02", "tip_down", "help_ingredients", "Ingredient"),
        Objects("pretzel", "tip_it", "help_pretzels", LevelId.PretzelJar),
        Objects("appleBasket", "tip_beside", "help_cookie_jar", LevelId.CookieJar),
        Objects("Candy_1_Diamond", "tip_colour", "help_ice_bags", LevelId.IceBags),
        Objects("ColorGun_1", "tip_beside", "help_colour_generator", LevelId.ColourGenerators),
        Objects("PowerGenerator", "tip_beside", "help_power_generator", LevelId.PowerGenerators),
        Objects("RainbowGen_5", "tip_beside", "help_rainbow_generator", LevelId.RainbowGenerator),
        Objects("HoneyBee-4", "tip_beside", "help_honey_bee", LevelId.HoneyBees),
        Objects("ObjPowerBreak", "tip_beside", "help_power_breaker", LevelId.PowerBreaker),
        Objects("locker_object", "tip_beside", "help_locker_cake", LevelId.LockerCake),
        Objects("double-counter", "tip_beside", "help_doughnuts", LevelId.DoughnutBox),
        Objects("objYogurt", "tip_it", "help_ice_cream", LevelId.IceCreamMachine),
        Objects("candyBag1", "tip_it", "help_candy_bag", LevelId.CandyBags),
        Objects("objRobot1", "tip_in_time", "help_jelly_monster", LevelId.JellyMonsters),
        Objects("bugPositive", "tip_beside", "help_good_bug", LevelId.GoodBug),
        Objects("positive-egg", "tip_several", "help_good_bug", LevelId.GoodEgg),
        Objects("spider1", "tip_beside", "help_spider", LevelId.Spider),
        Objects("mysteryObj3", "tip_it", "help_mystery", LevelId.Mysteries),
        Objects("counter_1", "tip_in_time", "help_counter", LevelId.Counters, LevelId.BigCounters),
        .. BirdShapes.Numbers.Select(shape => $"princess{shape}")
            .Select(picture => new TaughtThing(picture, "tip_beside", "help_bird", (level, _) => BirdShapes.IconFor(level) == picture)),
        Listed("ObjJamSlice", "tip_colours", "help_jam_slice", "JamSliceBlockX"),
        new("ObjBigWorm", "tip_beside", "help_big_worm", (level, _) => level.HasValue("ringggWormX") && !level.Has("ringggIsOpen")),
        new("ObjBigWorm-caged", "tip_beside", "help_caged_worm", (level, _) => level.HasValue("ringggWormX") && level.Has("ringggIsOpen")),
        Listed("shapedHcObj", "tip_colour", "help_honeycomb", "ShapedHCBlockX"),
        Listed("pop_1", "tip_beside", "help_popsicle", "IceCreamBlockX"),
        Listed("cone3_1", "tip_beside", "help_cone", "coneBlockX"),
        Listed("bigBomb2x2", "tip_beside", "help_big_bomb", "BigBombBlockX"),
        Listed("HiddenObj", "tip_on", "help_hidden_object", "hiddenObjBlockX"),
        new("snowball", "tip_beside", "help_snow", (_, contents) => contents.Sum("BossAttackInterval2") > 0),
        Listed("HiddenObjBoss2", "tip_on", "help_bear", "bearsBlockX"),
        Listed("teleports", "", "help_teleports", "teleportBlocks"),
        // Belts that run by seconds don't blink, and wait for no move.
        new("belt", "", "help_belts", (level, _) => (level.Has("SwipeRow") || level.Has("SwipeCol")) && level.Int("SwipeMode", -1) == Conveyors.ByMoves),
        // Bees make them.
        Objects("objHoneyComb", "", "help_honey_jar", LevelId.HoneyBees),
        Objects("PlusArrowBlock1", "", "help_arrows", LevelId.PlusArrow),
        Listed("star-tiles", "", "help_positive_area", "posAreaX"),
        Listed("cake-box", "", "help_ring", "RingBlockX"),
        Listed("bigBombCake", "", "help_big_bomb_ring", "newRingBlockX"),
        new("boss", "", "help_boss", (level, _) => level.Bools("Objectives").ElementAtOrDefault(Objective.BossHealth)),
        Listed("tube-worm", "", "help_worm", "wormsBlockX"),
        Objects("bad-bug", "", "help_bad_bug", LevelId.BadBug, LevelId.BadEgg),
        new("frog", "", "help_frog", (level, _) => level.ElementOrNull("FromTop")?.Ints("No", []).Contains(FromTopId.Frog) == true),
    ];

    /// <summary>For the id of each lesson's text, the first level that teaches it.</summary>
    public static Dictionary<string, int> FirstLevels() =>
        Lessons
            .Parse("Lessons")
            .All.SelectMany(lesson => lesson.Steps.Select(step => (step.TextBox.TextId, lesson.LevelNo)))
            .Where(one => one.LevelNo > 0)
            .GroupBy(one => one.TextId)
            .ToDictionary(levels => levels.Key, levels => levels.Min(one => one.LevelNo));

    /// <summary>
    /// All things of a level, one for each lesson. What was taught last comes first, for players have met it least
    /// often.
    /// </summary>
    public static IEnumerable<TaughtThing> In(LevelDocument level)
    {
        var (contents, lessons) = (new LevelContents(level).WithFromTop(), FirstLevels());
        return All.Where(thing => thing.IsOn(level, contents))
            .DistinctBy(thing => thing.Lesson)
            .OrderByDescending(thing => lessons.GetValueOrDefault(thing.Lesson));
    }

    /// <summary>A thing that a level notes as the code of a cell.</summary>
    private static TaughtThing Cells(string picture, string tip, string lesson, Func<int, bool> isWanted) =>
        new(picture, tip, lesson, (_, contents) => contents.CountCells(isWanted) > 0);

    /// <summary>A thing that lies on a cell, under one of these ids.</summary>
    private static TaughtThing Objects(string picture, string tip, string lesson, params int[] ids) =>
        new(picture, tip, lesson, (_, contents) => ids.Sum(contents.CountThings) > 0);

    /// <summary>A thing that has an element of its own in the level's document.</summary>
    private static TaughtThing Listed(string picture, string tip, string lesson, string element) =>
        new(picture, tip, lesson, (level, _) => level.HasValue(element));
}
