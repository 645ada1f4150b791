using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>What is shown for a moment while a level loads: a thing on its board, and in a few words what to do about it.</summary>
/// <param name="Lesson">The text that teaches it.</param>
/// <param name="IsOn">Whether a level has it.</param>
public sealed record Tip(string Picture, string Text, string Lesson, Func<LevelDocument, LevelContents, bool> IsOn);

/// <summary>Chooses a tip for each level of the road, and writes them into content/data.</summary>
public static class Tips
{
    /// <summary>Levels in which a tip does not return while there is another one.</summary>
    private const int Rest = 12;

    /// <summary>The pages of "How to play", in their order, for levels that have nothing else to tell.</summary>
    private static readonly Tip[] Pages = [Page(1, "help_swap"), Page(2, "help_four_in_a_row"), Page(3, "help_corner"), Page(4, "help_square"), Page(5, "help_five_in_a_row"), Page(6, "help_special_pair")];

    private static readonly Tip[] Things =
    [
        Cells("objLayer", "tip_on", "help_jelly", code => CellLook.Of(code).JellyCount > 0),
        Cells("Health_4", "tip_beside", "help_biscuits", code => code is CellCode.LastStone or CellCode.LastVacantStone),
        Cells("objWalnut", "tip_beside", "help_biscuits", code => code <= CellCode.LastStone && CellLook.Of(code).Hits > 1),
        Cells("objWalnut_T", "tip_beside", "help_wafers", code => code is >= CellCode.FirstThreeLayer and <= CellCode.LastVacantThreeLayer),
        Cells("objSixLayer", "tip_beside", "help_layers", CellCode.IsSixLayer),
        Cells("cloud1", "tip_beside", "help_clouds", CellCode.IsCloud),
        Cells("Obj_Frozenfruit", "tip_beside", "help_frozen_fruit", code => code == CellCode.FrozenFruit),
        Cells("WiredBlock", "tip_it", "help_wires", CellCode.IsWired),
        Cells("spread-object", "tip_beside", "help_spread_jam", CellCode.IsSpreadJam),
        Listed("water-drop", "tip_it", "help_trays", "FlowerObjectiveCount"),
        new("clock", "tip_quick", "help_clock", (level, _) => level.Text("Mode") == GamePlay.TimeMode),
        Objects("sweet-seconds", "tip_it", "help_extra_time", LevelId.ExtraTime),
        new("stick", "tip_stick", "help_sticks", (level, _) => level.Everywhere("Stick").Exists(stick => !stick.Truth("IsBreakable"))),
        new("stickBreakable", "tip_stick", "help_red_sticks", (level, _) => level.Everywhere("Stick").Exists(stick => stick.Truth("IsBreakable"))),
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
        Objects("appleBasket", "tip_beside", "help_cookie_jar", LevelId.FruitBasket),
        Objects("Candy_1_Diamond", "tip_colour", "help_ice_bags", LevelId.ColourDiamonds),
        Objects("ColorGun_1", "tip_beside", "help_colour_generator", LevelId.ColourGenerators),
        Objects("PowerGenerator", "tip_beside", "help_power_generator", LevelId.PowerGenerators),
        Objects("RainbowGen_5", "tip_beside", "help_rainbow_generator", LevelId.RainbowGenerator),
        Objects("HoneyBee-4", "tip_beside", "help_honey_bee", LevelId.HoneyBees),
        Objects("ObjPowerBreak", "tip_beside", "help_power_breaker", LevelId.PowerBreaker),
        Objects("locker_object", "tip_beside", "help_locker_cake", LevelId.LockerCake),
        Objects("double-counter", "tip_beside", "help_doughnuts", LevelId.DoughnutBox),
        Objects("objYogurt", "tip_it", "help_ice_cream", LevelId.IceCreamFiller),
        Objects("candyBag1", "tip_it", "help_candy_bag", LevelId.CandyBags),
        Objects("objRobot1", "tip_in_time", "help_jelly_monster", LevelId.JellyMonsters),
        Objects("bugPositive", "tip_beside", "help_good_bug", LevelId.GoodBug),
        Objects("spider1", "tip_beside", "help_spider", LevelId.Spider),
        Objects("mysteryObj3", "tip_it", "help_mystery", LevelId.Mysteries),
        Objects("counter_1", "tip_in_time", "help_counter", LevelId.Counters, LevelId.BigCounters),
        .. GameProcess.BirdShapes.Select(shape => $"princess{shape}")
            .Select(picture => new Tip(picture, "tip_beside", "help_bird", (level, _) => LevelReader.BirdIcon(level) == picture)),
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
    ];

    private static readonly Dictionary<string, int> Lessons = GameData.Load<MainHelp>("Lessons")!.ListOfHelpDetails
        .SelectMany(lesson => lesson._HelpContent.Select(step => (step._TextBox.TextID, lesson.LevelNo))).Where(one => one.LevelNo > 0)
        .GroupBy(one => one.TextID).ToDictionary(levels => levels.Key, levels => levels.Min(one => one.LevelNo));

    /// <summary>All that a level has and an earlier one has taught.</summary>
    /// <param name="number">Of a level of the road.</param>
    public static List<Tip> For(int number)
    {
        var level = new LevelDocument(XDocument.Load(FileOf(number)));
        var contents = new LevelContents(level);
        return [.. Things.Where(tip => Lessons[tip.Lesson] < number && tip.IsOn(level, contents))];
    }

    /// <summary>Each level explains what the fewest levels have. What was explained shortly before only returns where there is nothing else.</summary>
    public static void Write(string folder)
    {
        List<List<Tip>> road = [[]];
        while (File.Exists(FileOf(road.Count))) road.Add(For(road.Count));
        var levels = road.SelectMany(tips => tips).CountBy(tip => tip).ToDictionary();
        var shown = Pages.Concat(Things).ToDictionary(tip => tip, _ => new List<int>());
        for (var number = 1; number < road.Count; number++)
        {
            int Last(Tip tip) => shown[tip].LastOrDefault(-Rest);
            var next = road[number].Where(tip => number - Last(tip) > Rest).MinBy(tip => levels[tip]) ?? road[number].Where(tip => number - Last(tip) > 1).MinBy(Last)
                ?? Pages.Where(page => Lessons[page.Lesson] <= number).MinBy(Last)!;
            shown[next].Add(number);
        }

        Grades.Save(Path.Combine(folder, "LoadingHints.json"), "LoadingHintsDetailsList",
            "Tips while a level is loading. Those with a HowtoPlayOrderId are also the pages of \"How to play\", in that order. The level workshop writes this.",
            shown.Where(tip => tip.Value.Count > 0).Select((tip, place) => string.Create(CultureInfo.InvariantCulture, $$"""{ "LoadingID": {{place + 1}}, "ImgToSet": "{{tip.Key.Picture}}", "LevelNo": "{{string.Join(',', tip.Value)}}", "DescToSet": "{{tip.Key.Text}}"{{(place < Pages.Length ? $", \"HowtoPlayOrderId\": {place + 1}" : "")}} }""")));
    }

    private static string FileOf(int number) => ContentFolder.At(string.Create(CultureInfo.InvariantCulture, $"levels/Level-{number}.xml"));

    private static Tip Page(int number, string lesson) => new($"howto-{number}", $"howto_{number}", lesson, (_, _) => true);

    private static Tip Cells(string picture, string text, string lesson, Func<int, bool> isWanted) => new(picture, text, lesson, (_, contents) => contents.Cells(isWanted) > 0);

    private static Tip Objects(string picture, string text, string lesson, params int[] ids) => new(picture, text, lesson, (_, contents) => ids.Sum(contents.Things) > 0);

    /// <summary>What has an element of its own.</summary>
    private static Tip Listed(string picture, string text, string lesson, string element) => new(picture, text, lesson, (level, _) => level.HasValue(element));
}
