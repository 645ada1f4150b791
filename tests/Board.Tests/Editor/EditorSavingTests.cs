using System.Xml.Linq;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// What stands in the file after a designer has saved a level, also if something was typed wrongly or left open.
/// </summary>
public sealed class EditorSavingTests : EditorTest
{
    /// <param name="field">The only setting that is switched on.</param>
    /// <param name="expected">What stands in this element of the file.</param>
    [Theory]
    [InlineData("HasOrders", "Orders/No", "0")]
    [InlineData("HasOrders", "Orders/Counts", "10")]
    [InlineData("HasIngredientGoal", "Ingredient", "10")]
    [InlineData("HasFirstBoss", "BossAttackInterval", "0")]
    [InlineData("HasMovingRows", "SwipeRow/RowId", "0")]
    [InlineData("HasBirds", "PrincessBlockX", "none")]
    [InlineData("HasWorms", "wormsAdded", "true")]
    [InlineData("HasThingsFromTop", "FromTop", "none")]
    // The first boss is no goal: without one the level would be won at once.
    [InlineData("HasFirstBoss", "Objectives", "True,False,False,False,False,False,False,False,True,False,False")]
    public void Switches_without_more_make_a_level_that_can_be_read(string field, string element, string expected)
    {
        var editor = Open("1");
        typeof(EditorLevel).GetField(field)!.SetValue(editor.Level, true);
        Assert.Equal(expected, Value(Saved(), element));
        Assert.DoesNotContain("FAULT", ReadByGame());
    }

    /// <summary>
    /// Directions are 1 up, 2 right, 3 down, 4 left. The game repeats the last one for all boxes that follow.
    /// </summary>
    /// <param name="before">What the file said before.</param>
    /// <param name="given">What the designer chooses for each box; "." for nothing.</param>
    [Theory]
    [InlineData("", ".4..", "1,4,1")]
    [InlineData("", "..", "1")]
    [InlineData("3", "....", "3,3,3,3")]
    public void Rocket_boxes_without_a_direction_fly_up(string before, string given, string saved)
    {
        Open("1");
        foreach (var (box, _) in given.Index())
            Place(LevelId.RocketBoxes + box, 4, box);
        if (before.Length > 0)
        {
            var level = Saved();
            level.SetElementValue("rocketDirection", before);
            level.Save(FileOf("1"));
            Editor.Session.Load();
        }

        foreach (var (box, number) in given.Index().Where(one => one.Item != '.'))
            Editor.Level.RocketBoxDirections[box] = (RocketDirection)(number - '0');
        Assert.Equal(saved, Value(Saved(), "rocketDirection"));
    }

    private const int None = -1;

    /// <summary>
    /// The designer has not typed how many the goal asks for: then it is ten, or as many as there are.
    /// </summary>
    /// <param name="order">What the level asks for; none stands for ingredients, which are a goal of their own.</param>
    /// <param name="thing">What stands on the board.</param>
    /// <param name="count">How many of these there are.</param>
    /// <param name="fromTop">What enters from the top.</param>
    [Theory]
    [InlineData(OrderId.Licorice, LevelId.Licorice, 3, None, "3")]
    [InlineData(OrderId.Licorice, LevelId.DoubleLicorice, 12, None, "10")]
    [InlineData(OrderId.Licorice, LevelId.Mine, 3, None, "10")]
    // Of three that come with every tenth of 25 moves, the last would be too late.
    [InlineData(OrderId.Licorice, LevelId.Licorice, 4, FromTopId.Licorice, "6")]
    [InlineData(OrderId.Butterfly, LevelId.Butterflies + 4, 2, None, "2")]
    // Of these the next one comes as soon as none is left.
    [InlineData(OrderId.Cage, LevelId.Cage, 2, FromTopId.Cage, "5")]
    // A machine fills a cup with every fifth move.
    [InlineData(OrderId.IceCream, LevelId.IceCreamMachine, 1, FromTopId.SeveralIceCreamCups, "6")]
    [InlineData(OrderId.IceCream, 0, 0, FromTopId.SeveralIceCreamCups, "2")]
    // Others come with the tenth and the twentieth move.
    [InlineData(OrderId.JellyMonster, LevelId.JellyMonsters + 2, 3, None, "5")]
    // These never run out.
    [InlineData(OrderId.Sweet1, LevelId.Sweets, 3, None, "10")]
    [InlineData(OrderId.Stripe, LevelId.StripeUp, 3, None, "10")]
    [InlineData(OrderId.Cookie, LevelId.CookieJar, 3, None, "10")]
    [InlineData(OrderId.Cone, 0, 0, None, "1")]
    [InlineData(None, LevelId.Ingredient, 2, None, "2")]
    public void An_open_goal_asks_for_no_more_than_there_is(
        int order,
        int thing,
        int count,
        int fromTop,
        string expected
    )
    {
        const int columns = 9,
            firstRow = 4;
        var editor = Open("1");
        for (var i = 0; i < count; i++)
            Place(thing, firstRow + i / columns, i % columns);
        if (order == None)
            editor.Level.HasIngredientGoal = true;
        else
            editor.Level.HasOrders = editor.Level.Orders[order].IsOn = true;
        if (fromTop != None)
            editor.Level.HasThingsFromTop = editor.Level.ThingsFromTop[fromTop].IsOn = true;
        editor.Level.HasMonstersFromTop = editor.Level.MonstersFromTop[0].IsOn = true;
        PlaceCone(1, 1);
        Assert.Equal(expected, Value(Saved(), order == None ? "Ingredient" : "Orders/Counts"));
    }

    /// <summary>Large boards have four colours at least, small ones three.</summary>
    [Theory]
    [InlineData("1", 9, "4")]
    [InlineData("3", 8, "4")]
    [InlineData("1", 5, "3")]
    [InlineData("3", 5, "3")]
    public void No_level_has_so_few_colours_that_it_plays_itself(string typed, int rows, string saved)
    {
        var editor = Open("1");
        while (editor.Board.Rows > rows)
            editor.Board.RemoveRow();
        editor.Level.ColourCount = typed;
        Assert.Equal(saved, Value(Saved(), "NoOfColors"));
    }

    /// <summary>
    /// Colours can change with the moves. Then each stage says how often each colour comes, in percent.
    /// </summary>
    [Theory]
    [InlineData("50,50", false)]
    [InlineData("99", false)]
    [InlineData("33,33,33", false)]
    [InlineData("45,45,5,5", false)]
    [InlineData("30,30,30,1x", false)]
    // One in eight is of another colour than the first.
    [InlineData("7,0.25,0.25,0.25,0.25,0,0", false)]
    [InlineData("40,30,20,10", true)]
    // The game goes by proportion.
    [InlineData("3,3,3,3,3,3,3", true)]
    [InlineData("60,60,60,60", true)]
    [InlineData("-1,-1,-1,-1", true)]
    // The level's other colours get the rest.
    [InlineData("40,40", true)]
    public void No_stage_of_a_level_has_so_few_colours_either(string shares, bool isSaved)
    {
        var editor = Open("1");
        editor.Level.HasColourStages = true;
        editor.Level.StageCount = "2";
        foreach (var (colour, share) in shares.Split(',').Index())
            editor.Level.ColourStages[1].Percentages[colour] = share;
        Assert.Equal(isSaved, Saved().Element("ColorToDisplay") is not null);
        Stage.Step();
        const string warning = "Saved without the table ByMove (row 2: 4 colours at least)";
        Assert.Equal(!isSaved, Texts(editor.Object).Any(text => text.Contains(warning)));
    }

    [Fact]
    public void Chances_that_do_not_add_up_are_left_out_and_said()
    {
        var editor = Open("1");
        editor.Level.HasGoodBugSurprises = true;
        var (one, other) = (editor.Level.GoodBugSurprises[1], editor.Level.GoodBugSurprises[8]);
        one.IsOn = other.IsOn = true;
        one.Percentage = "60";
        other.Percentage = "4x";
        Assert.Null(Saved().Element("PosBugSurprise"));
        Stage.Step();
        Press("Ok");

        // What was left out would be lost.
        Assert.False(GameEditor.MayClose());
        other.Percentage = "40";
        Assert.Equal("1,8", Value(Saved(), "PosBugSurprise"));
        Assert.Equal("60,40", Value(Saved(), "PosBugSurpriseProb"));
    }

    /// <summary>
    /// A ring gets a colour when its window is left by "Back", and also when the whole program is closed.
    /// </summary>
    [Theory]
    [InlineData(EditorScreen.IceCakes, "RingColourId")]
    [InlineData(EditorScreen.BigBombRings, "newRingColourId")]
    public void A_ring_whose_colours_are_still_to_be_chosen_can_be_read(EditorScreen screen, string element)
    {
        var editor = Open("1");
        editor.Open(screen);
        Stage.Step();
        editor.Level.HasIceCakes = editor.Level.HasBigBombRings = true;
        RingSettings ring = screen == EditorScreen.IceCakes ? editor.Level.IceCakes[0] : editor.Level.BigBombRings[0];
        ring.Row = ring.Column = ring.Shape = ring.Width = "1";
        Assert.Equal("1", Value(Saved(), element));
        Assert.DoesNotContain("FAULT", ReadByGame());
    }

    /// <summary>
    /// Each bomb of a ring has a colour and a count. There may be fewer bombs than the ring has places, as in levels of
    /// the road, but not more. Otherwise one bomb is saved.
    /// </summary>
    [Theory]
    [InlineData("1,2,3,4,5", "3,3,3,2,2", true)]
    [InlineData("1,2,3,4,5,6,7", "1,1,1,1,1,1,1", false)]
    [InlineData("1/2", "5/5", true)]
    [InlineData("1,2,3", "5,5", false)]
    [InlineData("1,x", "5,5", false)]
    public void A_ring_keeps_what_was_typed_for_its_bombs(string colours, string counts, bool isKept)
    {
        var editor = Open("1");
        editor.Open(EditorScreen.IceCakes);
        Stage.Step();
        editor.Level.HasIceCakes = true;
        var ring = editor.Level.IceCakes[0];
        ring.Row = ring.Column = ring.Shape = ring.Width = "1";
        ring.BombColours = colours;
        ring.BombCounts = counts;
        var level = Saved();
        Assert.Equal(isKept ? colours.Replace('/', ',') : "1", Value(level, "RingColourId"));
        Assert.Equal(isKept ? counts.Replace('/', ',') : "1", Value(level, "RingColourCount"));
    }

    [Fact]
    public void Numbers_are_saved_as_the_game_reads_them()
    {
        var editor = Open("1");
        editor.Level.TargetScore = "10,000";
        Assert.Equal("10000", Value(Saved(), "TargetScore"));

        // Designers divide numbers in many ways, and thousands, too.
        editor.Level.Star1Score = "10,000";
        editor.Level.Star2Score = "20.000";
        editor.Level.Star3Score = "30 000";
        editor.Level.HasIngredientGoal = editor.Level.HasSecondBoss = true;
        editor.Level.IngredientEntryColumns = "0/3";
        editor.Level.IngredientExitColumns = "1/2";
        editor.Level.SecondBossAttackIntervals = "4/6";
        Place(LevelId.Counters, 0, 0);
        Place(LevelId.RocketBoxes, 0, 1);
        editor.Level.CounterStartCounts = editor.Level.RocketBoxHits = "5/3";
        Place(LevelId.Spider, 0, 2);
        editor.Level.HasSecondBossAttacks =
            editor.Level.SecondBossAttacks[3].IsOn =
            editor.Level.HasMonstersGoingUp =
                true;
        editor.Level.SmallYetiIntervals =
            editor.Level.SpiderColumns =
            editor.Level.MonstersGoingUp =
            editor.Level.MonsterTopExits =
            editor.Level.MonsterBottomExits =
                "1/3";

        var level = Saved();
        Assert.Equal("10000,20000,30000", Value(level, "Star"));
        Assert.Equal("0,3", Value(level, "IngredientEntryCol"));
        Assert.Equal("1,2", Value(level, "IngredientExitCol"));
        Assert.Equal("4,6", Value(level, "BossAttackInterval2"));
        Assert.Equal("5,3", Value(level, "counterObj"));
        Assert.Equal("5,3", Value(level, "rocketAdjecentCount"));
        Assert.Equal("1,3", Value(level, "smallYetiMoveCount"));
        Assert.Equal("1,3", Value(level, "spiderMoveColumn"));
        Assert.Equal("1,3", Value(level, "onBoardReverseIds"));
        Assert.Equal("1,3", Value(level, "movingObjTopExitCol"));
        Assert.Equal("1,3", Value(level, "movingObjBottomExitCol"));
        Assert.DoesNotContain("FAULT", ReadByGame());
    }

    [Fact]
    public void Several_values_typed_with_commas_stay_one_entry()
    {
        var editor = Open("1");
        var (sweets, iceBags) = (
            editor.Level.ThingsFromTop[FromTopId.Sweets],
            editor.Level.ThingsFromTop[FromTopId.IceBags]
        );
        editor.Level.HasThingsFromTop = sweets.IsOn = iceBags.IsOn = true;
        sweets.Columns = "0,3";
        iceBags.Counter = "2,5";

        // In the file, commas divide the two things. The ice bags come first.
        var level = Saved();
        Assert.Equal("54,80", Value(level, "FromTop/No"));
        Assert.Equal("-1,0/3", Value(level, "FromTop/Column"));
        Assert.Equal("2-5,1", Value(level, "FromTop/Counter"));
    }

    [Fact]
    public void Who_only_looks_at_honey_bees_leaves_those_of_older_files_as_they_are()
    {
        var editor = Open("1");
        Place(LevelId.HoneyBees, 0, 0);
        var level = Saved();
        // Older files don't say in which columns the jars land.
        level.Element("HoneyBee")!.Add(new XElement("BeeCount", "5_3_2"));
        level.Save(FileOf("1"));
        editor.Session.Load();

        editor.Open(EditorScreen.HoneyBees);
        Stage.Run(0.1f);
        Assert.Equal("5_3_2", Value(Saved(), "HoneyBee/BeeCount"));

        editor.Level.HoneyBees[0].Jars = "4";
        Assert.Equal("5_4_2_-1", Value(Saved(), "HoneyBee/BeeCount"));
    }

    [Fact]
    public void Objects_outside_a_smaller_board_are_kept_but_not_saved()
    {
        var editor = Open("1");
        // An area and a teleport reach into the last row.
        var area = editor.Level.PositiveAreas[0];
        area.Row = "7";
        area.Column = "0";
        area.Width = area.Height = "2";
        editor.Level.TeleportEnds.AddRange([(0, 0), (8, 8), (0, 2), (7, 2)]);
        Assert.Equal("7", Value(Saved(), "posAreaX"));

        editor.Board.RemoveRow();
        var level = Saved();
        Assert.Equal("none", Value(level, "posAreaX"));
        Assert.Equal("0_2;7_2", Value(level, "teleportBlocks"));
        Assert.Equal("7", area.Row);
        Stage.Step();
        Assert.Contains(
            "Saved without"
                + "\nteleport 0,0 to 8,8 sticks out of the board"
                + "\nposArea at 7,0 sticks out of the board",
            Texts(editor.Object)
        );
        Press("Ok");
        Assert.DoesNotContain("Ok", Texts(editor.Object));
    }

    /// <summary>
    /// Five cells in a row are marked as ends of teleports. Two that follow each other are a pair, here and in the
    /// file.
    /// </summary>
    /// <param name="taken">The columns from which marks are taken away again.</param>
    [Theory]
    [InlineData("1", "0_2;0_3;0_4", "Saved without\nteleport 0,0 has lost its other end")]
    [InlineData("13", "0_4", "Saved without\nteleport 0,0 has lost its other end\nteleport 0,2 has lost its other end")]
    [InlineData("01", "0_2;0_3;0_4", "")]
    // The last mark still waits for its partner.
    [InlineData("", "0_0;0_1;0_2;0_3;0_4", "")]
    public void A_teleport_that_has_lost_an_end_takes_none_of_another(string taken, string saved, string told)
    {
        var editor = Open("1");
        Pick(PaletteIds.Teleport);
        for (var column = 0; column < 5; column++)
            Tap(Cell(0, column));
        foreach (var column in taken)
            Tap(Cell(0, column - '0'));
        Assert.Equal(saved, Value(Saved(), "teleportBlocks"));
        Stage.Step();
        Assert.Equal(
            told,
            Texts(editor.Object).FirstOrDefault(text => text.StartsWith("Saved without", StringComparison.Ordinal), "")
        );
    }

    /// <summary>The game refuses most things that stick out of the board, but it cuts birds at the edge.</summary>
    /// <param name="switchedOn">The setting for things of this kind.</param>
    /// <param name="list">Where the editor has them.</param>
    /// <param name="element">Where the file has their rows.</param>
    [Theory]
    [InlineData("HasIceCakes", "IceCakes", "RingBlockX", false)]
    [InlineData("HasBigBombRings", "BigBombRings", "newRingBlockX", false)]
    [InlineData("HasHoneycombs", "Honeycombs", "ShapedHCBlockX", false)]
    [InlineData("HasJamPlates", "JamPlates", "JamSliceBlockX", false)]
    [InlineData("HasBossRockets", "BossRockets", "bearsBlockX", false)]
    [InlineData("HasBirds", "Birds", "PrincessBlockX", true)]
    public void What_sticks_out_of_the_board_is_saved_only_if_the_game_can_read_it(
        string switchedOn,
        string list,
        string element,
        bool isSaved
    )
    {
        // In row 6 it fits, in row 8 it sticks out.
        Assert.Equal("6", SaveInRow("6"));
        BeginAnew();
        File.Delete(FileOf("1"));
        Assert.Equal(isSaved ? "8" : "none", SaveInRow("8"));

        string SaveInRow(string row)
        {
            var editor = Open("1");
            typeof(EditorLevel).GetField(switchedOn)!.SetValue(editor.Level, true);
            var things = (IEnumerable<LargeObject>)typeof(EditorLevel).GetField(list)!.GetValue(editor.Level)!;
            var thing = things.First();
            thing.Row = row;
            thing.Column = "2";
            // Not all kinds have all of these.
            Set(thing, "Shape", "1");
            Set(thing, "Width", "1");
            Set(thing, "Colour", "1");
            Set(thing, "Count", "1");
            Set(thing, "BombColours", "1,2,3,4");
            Set(thing, "BombCounts", "1,1,1,1");
            var saved = Value(Saved(), element);
            Assert.DoesNotContain("FAULT", ReadByGame());
            return saved;
        }

        static void Set(LargeObject thing, string name, string text) =>
            thing.GetType().GetField(name)?.SetValue(thing, text);
    }

    [Theory]
    [InlineData("100,", "none")]
    [InlineData("x", "none")]
    [InlineData("", "none")]
    [InlineData("100", "100")]
    public void Chances_without_a_number_are_left_out(string typed, string saved)
    {
        var editor = Open("1");
        Place(LevelId.CandyBags, 0, 0);
        editor.Level.CandyBagSpecials[0].IsOn = true;
        editor.Level.CandyBagSpecials[0].Percentage = typed;
        Assert.Equal(saved, Value(Saved(), "CandyBagPowerProb"));
    }

    [Fact]
    public void Chances_of_things_that_are_gone_are_neither_saved_nor_complained_about()
    {
        var editor = Open("1");
        editor.Level.CandyBagSpecials[0].IsOn = true;
        editor.Level.CandyBagSpecials[0].Percentage = "7";
        editor.Level.StoneDirections[1].IsOn = true;
        // A thing whose chances are left to the game is no fault either.
        Place(LevelId.GiftBoxes, 0, 0);
        Assert.Equal("none", Value(Saved(), "CandyBagPowerProb"));
        Stage.Step();
        Assert.DoesNotContain("Ok", Texts(editor.Object));
    }

    [Fact]
    public void Emptied_fields_are_saved_as_in_a_new_level()
    {
        var editor = Open("1");
        editor.Level.HasHiddenObjects = editor.Level.HasJamPlates = true;
        var picture = editor.Level.HiddenObjects[0];
        picture.Row = picture.Column = "0";
        picture.Type = "";
        var jam = editor.Level.JamPlates[0];
        jam.Row = jam.Column = "4";
        jam.Slices = "";

        var level = Saved();
        Assert.Equal("1", Value(level, "hiddenObjBlockType"));
        Assert.Equal("5", Value(level, "JamSliceCount"));
    }

    [Fact]
    public void Stars_reach_all_forms_of_a_level_and_nothing_changes_if_one_is_damaged()
    {
        // Another form of the level, with a note of its maker.
        Open("1");
        Editor.Saving.Save();
        var other = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<!-- easier -->\n" + File.ReadAllText(FileOf("1"));
        File.WriteAllText(FileOf("1_SP"), other);
        foreach (var score in (string[])["777", "778"])
        {
            var oldStars = XDocument.Parse(other).Root!.Element("Star")!.Value;
            Editor.Level.Star1Score = score;
            var newStars = Value(Saved(), "Star");

            // All the rest of its text stays.
            other = other.Replace(oldStars, newStars);
            Assert.Equal(other, File.ReadAllText(FileOf("1_SP")));
        }

        // A third form can't be read.
        File.WriteAllText(FileOf("1_SPL"), "<Level");
        var before = File.ReadAllText(FileOf("1"));
        Editor.Level.Star1Score = "888";
        Editor.Saving.Save();
        Assert.Equal(before, File.ReadAllText(FileOf("1")));
        Assert.Empty(Directory.GetFiles(Folder, "*.new"));
    }

    [Fact]
    public void Level_that_was_read_in_part_is_not_saved_over()
    {
        const string damaged = "<Level><NoOfColors>5</NoOfColors><BlockTag>46,46</BlockTag></Level>";
        File.WriteAllText(FileOf("1"), damaged);
        Open("1").Saving.Save();
        Assert.Equal(damaged, File.ReadAllText(FileOf("1")));
        Stage.Step();

        // A level that is begun anew may take its place.
        Press("Ok");
        Press("Reset");
        Assert.NotNull(Saved().Element("Block"));
    }

    [Fact]
    public void Board_without_cells_is_not_saved()
    {
        const int rows = 9;
        Open("1");
        for (var i = 0; i < rows; i++)
            Press("Del Row");
        Press("Save");
        Press("Ok");
        Assert.False(File.Exists(FileOf("1")));
    }

    [Theory]
    [InlineData("x", "7")]
    [InlineData("", "7")]
    [InlineData("5a", "7")]
    [InlineData("4", "4")]
    public void Number_of_colours_that_is_none_is_saved_as_seven(string typed, string saved)
    {
        Open("1").Level.ColourCount = typed;
        Assert.Equal(saved, Value(Saved(), "NoOfColors"));
    }
}
