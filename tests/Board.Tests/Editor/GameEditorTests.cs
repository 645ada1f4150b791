using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// The editor as a designer uses it: presses on its controls and cells, and what stands in the file after a save.
/// </summary>
public sealed class GameEditorTests : EditorTest
{
    /// <summary>Saves level 1, which most of these tests open, and reads its file.</summary>
    private XElement Saved()
    {
        Editor.SaveLevel();
        return XDocument.Load(FileOf("1")).Root!;
    }

    /// <summary>Lets the game read the saved level, as it would before a play.</summary>
    private string ReadByGame()
    {
        BeginAnew();
        return LevelScene.Dump(FileOf("1"));
    }

    /// <param name="path">Of an element, like "Orders/No".</param>
    /// <returns>"none" where the file has no such element.</returns>
    private static string Value(XElement level, string path) =>
        path.Split('/').Aggregate((XElement?)level, (at, name) => at?.Element(name))?.Value ?? "none";

    [Fact]
    public void Level_is_painted_by_mouse_alone()
    {
        Open("1");
        Pick(CellCode.Jelly);
        Tap(Cell(0, 0));
        Tap(Cell(0, 1));

        // The second click on 2,1 takes its end away again, and 5,5 becomes the exit of 2,0.
        Pick(GameEditor.TeleportCode);
        Tap(Cell(2, 0));
        Tap(Cell(2, 1));
        Tap(Cell(2, 2));
        Tap(Cell(2, 1));
        Tap(Cell(5, 5));

        // In the window for things, nothing is picked at first.
        Press("Del Row");
        Press("Candy");
        Tap(Cell(0, 0));
        Pick(LevelId.Mine);
        Tap(Cell(0, 3));
        Press("Menu");

        // "Snow" is the goal of jelly.
        Press("Objectives");
        Press("Snow");
        Press("Menu");

        var level = Saved();
        Assert.Equal("43,43,46,46,46,46,46,46,46", level.Element("Block")!.Elements().First().Value);
        Assert.Equal("0,0,0,10,0,0,0,0,0", level.Element("Candy")!.Elements().First().Value);
        Assert.Equal(8, level.Element("Block")!.Elements().Count());
        Assert.Equal("2_0;5_5;2_2", Value(level, "teleportBlocks"));
        Assert.Equal("False,True,False,False,False,False,False,False,False,False,False", Value(level, "Objectives"));
        Assert.Equal("2", Value(level, "JellyObjectiveCount"));
    }

    [Fact]
    public void Sticks_lie_between_cells_and_go_again()
    {
        Open("1");
        Press("Sticks");
        var place = Editor.InnerGridContainer.Require("StickBlock_2_4").Position;
        var cell = new Vector2(place.X, place.Y);
        Tap(cell);

        // Another kind of stick is laid there, and the second click takes it away.
        Press("NonBreakable H");
        Tap(cell);
        Tap(cell);
        Press("Menu");
        var stick = Assert.Single(Saved().Elements("Stick"));
        Assert.Equal("2 4 2 5 True 1", string.Join(' ', stick.Elements().Select(part => part.Value)));
    }

    [Fact]
    public void Belts_lie_below_what_is_painted_and_point_where_they_run()
    {
        var editor = Open("1");
        Press("Move candy");
        editor.HasMovingRows = true;
        editor.MovingRows[3].IsOn = true;
        editor.MovingRows[3].Direction = "1";
        editor.HasMovingColumns = true;
        editor.MovingColumns[4].IsOn = true;
        Press("Menu");
        Pick(CellCode.Jelly);
        Tap(Cell(3, 1));

        // Picture and angle of the ground: a plain one, the belt of the row, also below the jelly, and that of the
        // column.
        Assert.Equal("bgBox1 0", LookOfGround(2, 1));
        Assert.Equal("pet 90", LookOfGround(3, 0));
        Assert.Equal("pet 90", LookOfGround(3, 1));
        Assert.Equal("pet 180", LookOfGround(3, 4));

        string LookOfGround(int row, int column)
        {
            var picture = GroundOf(row, column).Require("picture0");
            return $"{picture.Require<SpriteView>().Sprite} {picture.LocalAngle}";
        }
    }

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
        typeof(EditorLevel).GetField(field)!.SetValue(editor, true);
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
            Editor.LoadLevel();
        }

        foreach (var (box, number) in given.Index().Where(one => one.Item != '.'))
            Editor.RocketBoxDirections[box] = (RocketDirection)(number - '0');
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
            editor.HasIngredientGoal = true;
        else
            editor.HasOrders = editor.Orders[order].IsOn = true;
        if (fromTop != None)
            editor.HasThingsFromTop = editor.ThingsFromTop[fromTop].IsOn = true;
        editor.HasMonstersFromTop = editor.MonstersFromTop[0].IsOn = true;
        PlaceCone(1, 1);
        Assert.Equal(expected, Value(Saved(), order == None ? "Ingredient" : "Orders/Counts"));
    }

    /// <summary>Places the first cone of the level, a small one.</summary>
    private void PlaceCone(int row, int column)
    {
        var cone = Editor.Cones[0];
        Editor.HasCones = true;
        cone.Row = $"{row}";
        cone.Column = $"{column}";
        cone.Shape = cone.Width = cone.Variation = "1";
    }

    [Fact]
    public void Things_that_would_not_be_there_in_the_game_are_not_saved_but_named()
    {
        var editor = Open("1");
        editor.HasOrders = editor.Orders[OrderId.Lock].IsOn = true;
        PlaceLock(column: 0, CellCode.Tray);
        PlaceLock(column: 2, CellCode.VacantPlain);

        // Below a cone.
        PlaceLock(column: 4, CellCode.Plain);
        PlaceCone(0, 4);

        PlaceLock(column: 6, CellCode.Plain);

        // A hidden picture makes its cells plain, so that this lock gets a sweet.
        PlaceLock(column: 8, CellCode.VacantPlain);
        editor.HasHiddenObjects = true;
        editor.HiddenObjects[0].Row = "0";
        editor.HiddenObjects[0].Column = "8";

        var level = Saved();
        Assert.Equal("0,0,0,0,0,0,171,0,171", level.Element("Candy")!.Elements().First().Value);
        Stage.Step();
        Assert.Contains(
            "Saved without"
                + "\nLocks, Blue at 0,0 has no sweet"
                + "\nLocks, Blue at 0,2 has no sweet"
                + "\nLocks, Blue at 0,4 is covered",
            Texts(editor.Object)
        );
        Assert.Contains("orderCounts = [2]", ReadByGame());

        void PlaceLock(int column, int code)
        {
            GroundOf(0, column).Tag = $"{code}";
            Place(LevelId.Locks, 0, column);
        }
    }

    private const string TooManyGoals = "5 goals: the screen shows 4",
        BossAmongGoals = "The boss hides all other goals",
        UnhurtBoss = "Nothing hurts the boss",
        NoExit = "Ice bags never leave: no ExitColumn",
        NothingToCollect = "Nothing to do: Wallnut, PopSicle",
        NothingComes = "None ever comes: Ingredient, Collectible";

    [Theory]
    [InlineData(TooManyGoals)]
    [InlineData(BossAmongGoals)]
    [InlineData(UnhurtBoss)]
    [InlineData(NoExit)]
    [InlineData(NothingToCollect)]
    [InlineData(NothingComes)]
    public void What_the_player_could_not_see_or_do_is_said_after_the_level_was_saved(string warning)
    {
        // A level with four goals and nothing wrong.
        var editor = Open("1");
        editor.HasJellyGoal = editor.HasStoneGoal = editor.HasOrders = true;
        editor.Orders[OrderId.Sweet1].IsOn = editor.Orders[OrderId.Sweet2].IsOn = true;
        editor.HasSecondBossColours = editor.SecondBossColours[1].IsOn = true;
        Place(LevelId.IceBags, 0, 0);
        editor.IceBagExitColumns = "0";
        GroundOf(0, 1).Tag = $"{CellCode.StrongJelly}";
        var stone = GroundOf(0, 2);
        stone.Tag = $"{CellCode.LastStone}";
        editor.SaveLevel();
        Stage.Step();
        Assert.DoesNotContain("Ok", Texts(editor.Object));

        switch (warning)
        {
            case TooManyGoals:
                editor.Orders[OrderId.Sweet3].IsOn = true;
                break;
            case BossAmongGoals:
                editor.HasSecondBoss = true;
                break;
            case UnhurtBoss:
                editor.HasSecondBoss = true;
                editor.HasSecondBossColours = false;
                editor.HasJellyGoal = editor.HasStoneGoal = editor.HasOrders = false;
                break;
            case NoExit:
                editor.IceBagExitColumns = "";
                break;
            case NothingToCollect:
                stone.Tag = $"{CellCode.Plain}";
                editor.Orders[OrderId.Sweet2].IsOn = false;
                editor.Orders[OrderId.Popsicle].IsOn = true;
                break;
            case NothingComes:
                editor.HasStoneGoal = false;
                editor.HasIngredientGoal = true;
                editor.Orders[OrderId.Sweet2].IsOn = false;
                editor.Orders[OrderId.Cherry].IsOn = true;
                break;
        }

        Assert.NotNull(Saved());
        Stage.Step();
        Assert.Contains(warning, Texts(editor.Object));
    }

    [Fact]
    public void What_the_game_would_wait_for_in_vain_is_said_as_well()
    {
        var editor = Open("1");
        var popsicle = editor.Popsicles[0];
        editor.HasPopsicles = true;
        popsicle.Row = "3";
        popsicle.Column = "4";
        popsicle.Shape = popsicle.Health = "1";
        PlaceCone(0, 0);

        // Hidden pictures may share their cells.
        editor.HasHiddenObjects = true;
        foreach (var picture in editor.HiddenObjects.Take(2))
        {
            picture.Row = "5";
            picture.Column = "8";
        }

        // A 0 stands for 10000 points.
        editor.Star1Score = "0";
        editor.Star2Score = "20000";
        editor.Star3Score = "30000";

        var licorice = editor.ThingsFromTop[FromTopId.Licorice];
        editor.HasThingsFromTop = licorice.IsOn = true;
        licorice.Interval = "1,2";
        licorice.Columns = "0/3";
        var monster = editor.MonstersFromTop[2];
        editor.HasMonstersFromTop = monster.IsOn = true;
        monster.Interval = "4/5";

        // So far nothing is wrong.
        Assert.NotNull(Saved());
        Stage.Step();
        Assert.DoesNotContain("Ok", Texts(editor.Object));

        PlaceCone(3, 4);
        editor.Star2Score = "10000";
        licorice.Interval = "1 2";
        licorice.Columns = "0-3";
        monster.Interval = "4 5";
        Assert.NotNull(Saved());
        Stage.Step();
        Assert.Contains(
            "Two objects lie on each other at 3,4"
                + "\nColumns and intervals need \"/\" between numbers: 1 2, 0-3, 4 5"
                + "\nThe scores of the stars don't rise: 10000, 10000, 30000",
            Texts(editor.Object)
        );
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
        while (editor.RowsOnBoard > rows)
            editor.RemoveRow();
        editor.ColourCount = typed;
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
        editor.HasColourStages = true;
        editor.StageCount = "2";
        foreach (var (colour, share) in shares.Split(',').Index())
            editor.ColourStages[1].Percentages[colour] = share;
        Assert.Equal(isSaved, Saved().Element("ColorToDisplay") is not null);
        Stage.Step();
        const string warning = "Saved without the table ByMove (row 2: 4 colours at least)";
        Assert.Equal(!isSaved, Texts(editor.Object).Any(text => text.Contains(warning)));
    }

    [Fact]
    public void Chances_that_do_not_add_up_are_left_out_and_said()
    {
        var editor = Open("1");
        editor.HasGoodBugSurprises = true;
        var (one, other) = (editor.GoodBugSurprises[1], editor.GoodBugSurprises[8]);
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

    [Theory]
    [InlineData(true, "posMysterySurprise")]
    [InlineData(false, "negMysterySurprise")]
    public void A_mystery_without_outcomes_is_said(bool isGood, string missing)
    {
        var editor = Open("1");
        Place(LevelId.Mysteries, 0, 0);
        editor.HasGoodMysteries = editor.HasBadMysteries = true;
        editor.GoodMysteryChance = editor.BadMysteryChance = "50";

        // Only the other half of the mysteries has an outcome.
        var other = (isGood ? editor.BadMysterySurprises : editor.GoodMysterySurprises)[1];
        other.IsOn = true;
        other.Percentage = "100";
        Assert.Null(Saved().Element(missing));
        Stage.Step();
        Assert.Contains($"Probablity Not Set Properly!\nSaved without {missing}", Texts(editor.Object));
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
        editor.HasIceCakes = editor.HasBigBombRings = true;
        RingSettings ring = screen == EditorScreen.IceCakes ? editor.IceCakes[0] : editor.BigBombRings[0];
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
        editor.HasIceCakes = true;
        var ring = editor.IceCakes[0];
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
        editor.TargetScore = "10,000";
        Assert.Equal("10000", Value(Saved(), "TargetScore"));

        // Designers divide numbers in many ways, and thousands, too.
        editor.Star1Score = "10,000";
        editor.Star2Score = "20.000";
        editor.Star3Score = "30 000";
        editor.HasIngredientGoal = editor.HasSecondBoss = true;
        editor.IngredientEntryColumns = "0/3";
        editor.IngredientExitColumns = "1/2";
        editor.SecondBossAttackIntervals = "4/6";
        Place(LevelId.Counters, 0, 0);
        Place(LevelId.RocketBoxes, 0, 1);
        editor.CounterStartCounts = editor.RocketBoxHits = "5/3";
        Place(LevelId.Spider, 0, 2);
        editor.HasSecondBossAttacks = editor.SecondBossAttacks[3].IsOn = editor.HasMonstersGoingUp = true;
        editor.SmallYetiIntervals =
            editor.SpiderColumns =
            editor.MonstersGoingUp =
            editor.MonsterTopExits =
            editor.MonsterBottomExits =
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
        var (sweets, iceBags) = (editor.ThingsFromTop[FromTopId.Sweets], editor.ThingsFromTop[FromTopId.IceBags]);
        editor.HasThingsFromTop = sweets.IsOn = iceBags.IsOn = true;
        sweets.Columns = "0,3";
        iceBags.Counter = "2,5";

        // In the file, commas divide the two things. The ice bags come first.
        var level = Saved();
        Assert.Equal("54,80", Value(level, "FromTop/No"));
        Assert.Equal("-1,0/3", Value(level, "FromTop/Column"));
        Assert.Equal("2-5,1", Value(level, "FromTop/Counter"));
    }

    [Fact]
    public void Objects_outside_a_smaller_board_are_kept_but_not_saved()
    {
        var editor = Open("1");
        // An area and a teleport reach into the last row.
        var area = editor.PositiveAreas[0];
        area.Row = "7";
        area.Column = "0";
        area.Width = area.Height = "2";
        editor.TeleportEnds.AddRange([(0, 0), (8, 8), (0, 2), (7, 2)]);
        Assert.Equal("7", Value(Saved(), "posAreaX"));

        editor.RemoveRow();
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
        Pick(GameEditor.TeleportCode);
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

    [Fact]
    public void A_level_that_the_game_cannot_open_is_told_at_once()
    {
        var editor = Open("1");
        var given = ("other", "<Level/>");
        LevelReader.GivenDocument = given;
        editor.MovesOrTime = "2,5";
        Assert.Equal("2,5", Value(Saved(), "NoOfMoves"));
        Stage.Run(0.35f);
        Assert.Contains(Texts(editor.Object), text =>
            text.StartsWith("Saved, but the game can't open it.", StringComparison.Ordinal)
            && text.Contains("NoOfMoves", StringComparison.Ordinal)
        );
        Press("Ok");

        editor.MovesOrTime = "25";
        Saved();
        Stage.Run(0.35f);
        Assert.DoesNotContain("Ok", Texts(editor.Object));

        // To find out, the editor lets the game read the level. Nothing of that is left.
        Assert.Equal(given, LevelReader.GivenDocument);
        Assert.True(InputController.IsInputEnabled);
        Assert.Single(Stage.FindAll<GameEditor>());
        Assert.Empty(Stage.FindAll<Board>());
    }

    [Theory]
    [InlineData("Candy")]
    [InlineData("Sticks")]
    public void A_window_asks_before_it_empties_the_board(string window)
    {
        Open("1").SaveLevel();
        var mine = $"{LevelId.Mine}";
        Place(LevelId.Mine, 0, 0);
        Editor.Sticks.Add(new StickSettings());
        Press(window);
        Press("Reset");
        Press("Cancel");
        Assert.Equal(mine, ThingOn(0, 0).Tag);
        Assert.Single(Editor.Sticks);

        // Each window empties only what belongs to it.
        Press("Reset");
        Press("Discard");
        Assert.Equal(window == "Candy" ? "0" : mine, ThingOn(0, 0).Tag);
        Assert.Equal(window == "Candy" ? 1 : 0, Editor.Sticks.Count);
    }

    [Theory]
    [InlineData(EditorScreen.Conveyors)]
    [InlineData(EditorScreen.Birds)]
    [InlineData(EditorScreen.BigWorms)]
    [InlineData(EditorScreen.PositiveAreas)]
    public void A_window_asks_before_it_takes_its_things_from_the_board(EditorScreen screen)
    {
        Open("1").SaveLevel();
        Editor.HasMovingRows = Editor.HasBirds = Editor.HasBigWorms = true;
        Editor.Birds[0].Row = Editor.BigWorms[0].Row = Editor.PositiveAreas[0].Row = "2";
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(4, CountThings());

        // Only the things of this window go.
        Press("Reset");
        Press("Discard");
        Assert.Equal(3, CountThings());

        int CountThings()
        {
            bool[] areThere =
            [
                Editor.HasMovingRows,
                Editor.Birds[0].Row == "2",
                Editor.BigWorms[0].Row == "2",
                Editor.PositiveAreas[0].Row == "2",
            ];
            return areThere.Count(isThere => isThere);
        }
    }

    /// <param name="name">A setting of this window.</param>
    [Theory]
    [InlineData(EditorScreen.Mysteries, "GoodMysteryChance")]
    [InlineData(EditorScreen.RocketBoxes, "RocketBoxHits")]
    [InlineData(EditorScreen.GiftBoxes, "GiftBoxHits")]
    [InlineData(EditorScreen.CandyBags, "CandyBagSpecials")]
    [InlineData(EditorScreen.JellyMonsters, "MonsterTopExits")]
    [InlineData(EditorScreen.PowerGenerators, "PowerGeneratorSpecialsOnBoard")]
    [InlineData(EditorScreen.ColourGenerators, "SprayCounts")]
    public void A_window_asks_before_it_takes_what_was_typed(EditorScreen screen, string name)
    {
        Open("1").SaveLevel();
        const string typed = "77";
        var field = typeof(EditorLevel).GetField(name)!;
        if (field.GetValue(Editor) is List<ChanceSettings> chances)
            chances[0].Percentage = typed;
        else
            field.SetValue(Editor, typed);
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(typed, Read());
        Press("Reset");
        Press("Discard");
        Assert.NotEqual(typed, Read());

        object? Read() =>
            field.GetValue(Editor) is List<ChanceSettings> now ? now[0].Percentage : field.GetValue(Editor);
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
            typeof(EditorLevel).GetField(switchedOn)!.SetValue(editor, true);
            var things = (IEnumerable<LargeObject>)typeof(EditorLevel).GetField(list)!.GetValue(editor)!;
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
        editor.CandyBagSpecials[0].IsOn = true;
        editor.CandyBagSpecials[0].Percentage = typed;
        Assert.Equal(saved, Value(Saved(), "CandyBagPowerProb"));
    }

    [Fact]
    public void Chances_of_things_that_are_gone_are_neither_saved_nor_complained_about()
    {
        var editor = Open("1");
        editor.CandyBagSpecials[0].IsOn = true;
        editor.CandyBagSpecials[0].Percentage = "7";
        editor.StoneDirections[1].IsOn = true;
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
        editor.HasHiddenObjects = editor.HasJamPlates = true;
        var picture = editor.HiddenObjects[0];
        picture.Row = picture.Column = "0";
        picture.Type = "";
        var jam = editor.JamPlates[0];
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
        Editor.SaveLevel();
        var other = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<!-- easier -->\n" + File.ReadAllText(FileOf("1"));
        File.WriteAllText(FileOf("1_SP"), other);
        foreach (var score in (string[])["777", "778"])
        {
            var oldStars = XDocument.Parse(other).Root!.Element("Star")!.Value;
            Editor.Star1Score = score;
            var newStars = Value(Saved(), "Star");

            // All the rest of its text stays.
            other = other.Replace(oldStars, newStars);
            Assert.Equal(other, File.ReadAllText(FileOf("1_SP")));
        }

        // A third form can't be read.
        File.WriteAllText(FileOf("1_SPL"), "<Level");
        var before = File.ReadAllText(FileOf("1"));
        Editor.Star1Score = "888";
        Editor.SaveLevel();
        Assert.Equal(before, File.ReadAllText(FileOf("1")));
        Assert.Empty(Directory.GetFiles(Folder, "*.new"));
    }

    /// <summary>
    /// What is pressed gives way to another window, and the second click would hit something there: where "Sticks" was,
    /// sticks are laid; below "Cancel" lies "Objectives", below "CANCEL" a cell, and below "Menu" "Update Levels".
    /// </summary>
    [Fact]
    public void The_second_click_of_a_double_click_changes_nothing()
    {
        Open("1");
        DoubleClick("Sticks", new(1.5f, -0.2f));
        Assert.Equal(EditorScreen.Sticks, Editor.Screen);
        Assert.True(GameEditor.MayClose());

        Press("Menu");
        Pick(CellCode.ChocolateFactory);
        Tap(Cell(0, 0));
        Press("Reset");
        DoubleClick("Cancel", default);
        Assert.Equal(EditorScreen.Panel, Editor.Screen);
        Assert.Equal($"{CellCode.ChocolateFactory}", GroundOf(0, 0).Tag);

        var update = Stage.FindFirst<LevelCopyWindow>()!.Object;
        Press("Candy");
        DoubleClick("Menu", default);
        Assert.Equal(["Update Levels"], Texts(update));

        Press(update, "Update Levels");
        DoubleClick("CANCEL", default, update);
        Assert.Equal(["Update Levels"], Texts(update));
        Assert.Equal(1, Editor.CellContainer.Children.Count(cell => cell.Tag == $"{CellCode.ChocolateFactory}"));
    }

    /// <param name="offset">From the corner of the control, for one that is large.</param>
    private void DoubleClick(string text, Vector2 offset, SceneObject? tool = null)
    {
        var place = PlaceOf(text, tool) + offset;
        Click(place);
        Stage.Run(0.2f);
        Tap(place);
    }

    /// <summary>
    /// A small button in the corner of the game opens the selector of levels, in which "Pre" lies at its place. "Edit"
    /// opens the editor, which has a button that adds a row there.
    /// </summary>
    [Fact]
    public void A_double_click_on_the_way_from_the_game_into_the_editor_changes_nothing()
    {
        var smallButton = new Vector2(60, 557);
        var editButton = new Vector2(150, 513);
        GameEditor.LevelsFolder = Folder;
        GameEditor.IsMakingLevels = true;
        UserProfile.SetCurrentLevel(7);
        Stage.View.Resize(960, 640);
        var display = new SceneObject("display");
        display.Add<SmallLevelSelector>();
        Stage.Step();

        ClickTwice(smallButton);
        Assert.Equal("Level Selector", Texts(display).First());
        Assert.Equal(7, UserProfile.CurrentLevel);

        // A board with nine rows is full, so one is removed between the clicks.
        ClickTwice(editButton, between: () => Editor.RemoveRow());
        Assert.Equal(8, Editor.RowsOnBoard);

        // A later click does add a row.
        Tap(Stage.View.ToWorld(editButton));
        Assert.Equal(9, Editor.RowsOnBoard);

        void ClickTwice(Vector2 pixel, Action? between = null)
        {
            Click(Stage.View.ToWorld(pixel));
            Stage.Run(0.2f);
            between?.Invoke();
            Tap(Stage.View.ToWorld(pixel));
        }
    }

    [Fact]
    public void Level_that_was_read_in_part_is_not_saved_over()
    {
        const string damaged = "<Level><NoOfColors>5</NoOfColors><BlockTag>46,46</BlockTag></Level>";
        File.WriteAllText(FileOf("1"), damaged);
        Open("1").SaveLevel();
        Assert.Equal(damaged, File.ReadAllText(FileOf("1")));
        Stage.Step();

        // A level that is begun anew may take its place.
        Press("Ok");
        Press("Reset");
        Assert.NotNull(Saved().Element("Block"));
    }

    [Theory]
    [InlineData("../1", false)]
    [InlineData("a/blues", false)]
    [InlineData("12_SP", true)]
    public void Names_never_lead_out_of_the_folder(string name, bool isGood) =>
        Assert.Equal(isGood, Open("1") is not null && GameEditor.PathOf(name) is not null);

    /// <summary>The first is a file for events: level 7 in its second version.</summary>
    [Theory]
    [InlineData("7_10-p2-s5-alt", "7", "events", 2)]
    [InlineData("12_SP", "12_SP", "", 0)]
    public void Play_means_the_file_that_was_saved(string name, string level, string form, int version)
    {
        Open(name);
        Editor.SaveLevel();
        Press("Play");
        Assert.Equal(level, EditedLevel.Name);
        Assert.Equal(form, EditedLevel.Form);
        Assert.Equal(version, EditedLevel.Event.Version);
    }

    [Fact]
    public void Update_of_all_levels_lies_over_the_board_and_below_questions()
    {
        Open("1");
        var update = Stage.FindFirst<LevelCopyWindow>()!.Object;
        Pick(CellCode.ChocolateFactory);
        Tap(Cell(8, 8));

        // The window covers this cell.
        Press(update, "Update Levels");
        Tap(Cell(5, 4));
        Assert.Equal($"{CellCode.Plain}", GroundOf(5, 4).Tag);

        // A question covers the window.
        Assert.False(GameEditor.MayClose());
        Stage.Step();
        Assert.Empty(Texts(update));
        Press("Cancel");
        Assert.Contains("CANCEL", Texts(update));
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
        Open("1").ColourCount = typed;
        Assert.Equal(saved, Value(Saved(), "NoOfColors"));
    }

    [Fact]
    public void Name_can_be_emptied_to_type_another()
    {
        Open("1");
        // The field with the name of the level.
        Press("1");
        const string deleteAndType2 = "\b2";
        foreach (var letter in deleteAndType2)
        {
            Stage.Service<InputService>().Type(letter);
            Stage.Run(0.1f);
        }

        Assert.Equal("2", EditedLevel.Name);
    }

    [Fact]
    public void Every_window_opens_and_leads_back()
    {
        var editor = Open("1");
        foreach (var screen in Enum.GetValues<EditorScreen>())
        {
            editor.Open(screen);
            Stage.Run(0.05f);
            for (var presses = 0; presses < 5 && editor.Screen != EditorScreen.Panel; presses++)
                Press(Texts(editor.Object).Contains("Menu") ? "Menu" : "Back");
            Assert.Equal(EditorScreen.Panel, editor.Screen);
        }
    }

    /// <summary>The server says which version is the newest.</summary>
    [Theory]
    [InlineData("<a><version name='8.5'/></a>", false)]
    [InlineData("<a><version name='8.4'/></a>", true)]
    [InlineData("<a><version/></a>", true)]
    [InlineData("nonsense", true)]
    public void Older_editor_asks_for_its_code(string config, bool isCurrent)
    {
        var editor = Open("1");
        editor.CompareVersion(config);
        Assert.Equal(isCurrent, editor.IsUnlocked);
        // What is stored proves that somebody knew the code. It is never the code itself.
        Assert.False(GameEditor.Proves("4718", "4718"));
    }

    [Theory]
    [InlineData("Level-45_SPL.xml", "3/Level-45_SPL.xml")]
    [InlineData("Level-20.xml", "1/Level-20.xml")]
    [InlineData("Level-20_SP.xml", null)]
    [InlineData("readme.xml", null)]
    public void Levels_are_sorted_by_twenty(string file, string? place) =>
        Assert.Equal(place, LevelFolders.PlaceOf(file));

    [Fact]
    public void Cells_and_things_can_be_told_apart()
    {
        Assert.Empty(Alike(EditorPictures.CellCodes, EditorPictures.LookOfCell));
        Assert.Empty(Alike(EditorPictures.ThingIds, EditorPictures.LookOfThing));

        static IEnumerable<string> Alike(IEnumerable<int> ids, Func<int, EditorPicture[]> look) =>
            ids.GroupBy(id => string.Join(' ', look(id)))
                .Where(group => group.Count() > 1)
                .Select(group => string.Join(", ", group) + ": " + group.Key);
    }

    [Theory]
    [InlineData(CellCode.FirstStone, "Stone, 4 hits, 2 jelly")]
    [InlineData(28, "Vacant stone, 2 hits, 1 jelly")]
    [InlineData(34, "Layers: 5")]
    [InlineData(CellCode.VacantPlain, "Vacant plain")]
    public void Words_say_what_a_cell_is(int code, string words) => Assert.Equal(words, EditorWords.OfCell(code));

    [Theory]
    [InlineData(LevelId.Sweets + 1, "Candies, Orange")]
    [InlineData(LevelId.CookieJars, "Fruit baskets, Blue")]
    [InlineData(LevelId.ColouredSpecials + 15, "Stripe side, Red")]
    [InlineData(LevelId.ObjectA3 + 2, "Object A3, Green")]
    [InlineData(LevelId.PretzelJar, "Pretzel jar")]
    [InlineData(LevelId.GiftBoxes + 1, "Gift boxes, Orange")]
    [InlineData(LevelId.GiftBoxes + 6, "Gift boxes, Pink")] // also the first of the wanted colours
    [InlineData(LevelId.WantedColours + 1, "Wanted colours, Orange")]
    public void Words_say_what_a_thing_is(int id, string words) => Assert.Equal(words, EditorWords.OfThing(id));

    [Fact]
    public void All_ids_have_pictures()
    {
        var ofThings = EditorPictures.ThingIds.SelectMany(EditorPictures.LookOfThing);
        var ofCells = EditorPictures.CellCodes.SelectMany(EditorPictures.LookOfCell);
        Assert.All(ofThings.Concat(ofCells), picture => Assert.True(PictureCatalog.Exists(picture.Name), picture.Name));
    }
}
