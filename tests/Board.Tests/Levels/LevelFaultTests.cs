using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Level files may be damaged or made by hand. A fault is told with its element, the player gets back to the map, and
/// the next level is played as if nothing had happened.
/// </summary>
public sealed class LevelFaultTests : LevelTest
{
    private const int TooLarge = int.MaxValue;

    /// <summary>
    /// What is wrong in a level, and what the game says about it: the element that is to blame, and the reason. The
    /// rest of each level is sound (<see cref="LevelTest.Document"/>).
    /// </summary>
    public static TheoryData<string, string> Faults => new()
    {
        // Single numbers.
        { "<NoOfColors>many</NoOfColors>", "NoOfColors: \"many\" is no whole number" },
        { "<NoOfMoves>0</NoOfMoves>", "NoOfMoves: 0 is not between 1 and 999" },
        { $"<NoOfMoves>{TooLarge}</NoOfMoves>", $"NoOfMoves: {TooLarge} is too large for a level" },
        { "<Mode>Time</Mode>", "TotalTime: is missing" },
        { $"<Mode>Time</Mode><TotalTime>{TooLarge}</TotalTime>", $"TotalTime: {TooLarge} is too large for a level" },
        { "<Star>1,2</Star>", "Star: needs three scores" },
        { "<SquareMatchUpdate>3</SquareMatchUpdate>", "SquareMatchUpdate: is written like 3-25/25/25/25" },

        // Goals.
        { "<Objectives>True,False</Objectives>", "Objectives: needs at least three entries" },
        { $"<Objectives>{AHundredGoals}</Objectives>", "Objectives: has one that this version of the game does not know" },
        { Goals("Score"), "TargetScore: is missing" },
        { Goals("Orders"), "Orders: is missing" },
        { Goals("Orders") + "<Orders><No>1,2</No><Counts>5</Counts></Orders>", "Orders/Counts: has fewer entries than Orders/No" },
        { Goals("Orders") + "<Orders><No>999</No><Counts>5</Counts></Orders>", "Orders/No: has one that this version of the game does not know" },
        { Goals("Orders") + Orders("Licorice=0"), $"Orders/Counts: order {OrderId.Licorice} has to say how many" },

        // What enters from the top.
        { "<FromTop><No>1</No><Counts>x</Counts></FromTop>", "FromTop/Counts: \"x\" is no whole number" },
        { $"<FromTop><No>1</No><Counts>{TooLarge}</Counts><Interval>1</Interval></FromTop>", $"FromTop/Counts: {TooLarge} is too large for a level" },
        { "<FromTop><No>1,2</No><Counts>3,3</Counts><Interval>1</Interval></FromTop>", "FromTop/No: " + ListsDiffer },
        { "<FromTop><No>1,2</No><Counts>3,3</Counts><Interval>1,1</Interval><Column>0</Column></FromTop>", "FromTop/No: " + ListsDiffer },
        { "<FromTop><No>1</No><Counts>3</Counts><Interval>1</Interval><Counter2>2/x</Counter2></FromTop>", "FromTop/Counter2: \"x\" is no whole number" },

        // The board, which has two rows of four cells, and what lies on it.
        { "<BlockTag>46,46</BlockTag>", "BlockTag: row 1 has 4 cells, the first row 2" },
        { "<BlockTag>46,,46,46</BlockTag>", "BlockTag: \"\" is no whole number" },
        { $"<BlockTag>46{new string(',', 100_000)}</BlockTag>", "BlockTag: 3 rows of 100001 cells are no board; 20 is the most" },
        { string.Concat(Enumerable.Repeat("<BlockTag>46,46,46,46</BlockTag>", 10_000)), "BlockTag: 10002 rows of 4 cells are no board; 20 is the most" },
        { "<CandyTag>1,1,1,1,1</CandyTag>", "CandyTag: there is no cell 0,4" },
        { "<teleportBlocks>0_0;7_7</teleportBlocks>", "teleportBlocks: there is no cell 7,7" },
        { "<SwipeRow><RowId>9</RowId><Direction>1</Direction><Interval>1</Interval></SwipeRow>", "RowId: names a line outside the board" },

        // Things that lie on several cells. Several lists say where each of them lies, and which shape it has.
        { "<RingBlockX>0,1</RingBlockX><RingBlockY>0</RingBlockY><RingSizeRow>101,101</RingSizeRow>", "RingBlockX: " + ListsDiffer },
        { "<RingBlockX>0</RingBlockX><RingBlockY>0</RingBlockY><RingSizeRow>107</RingSizeRow>", "RingBlockX: " + NoShape },
        { "<coneBlockX>99</coneBlockX><coneBlockY>0</coneBlockY><coneSizeRow>101</coneSizeRow><coneVariationId>1</coneVariationId>", "coneBlockX: " + NoShape },
        { Honeycombs(rows: "0", columns: "0", shapes: "7", counts: "5"), "ShapedHCSizeRow: no honeycomb has the shape 7" },
        { Honeycombs(rows: "0,2", columns: "0,0", shapes: "1014,1014", counts: "5,5"), "ShapedHCSizeRow: " + ListsDiffer },
        { JamPlates(rows: "0,0", columns: "0,2", counts: "1,1", colours: "1,2"), "JamSliceColor: the colours of each plate stand between semicolons" },
        { JamPlates(rows: "0,0", columns: "0,2", counts: "1", colours: "1;2"), "JamSliceBlockX: " + ListsDiffer },
        { JamPlates(rows: "1", columns: "3", counts: "1", colours: "1"), "JamSliceBlockX: there is no cell 1,4" },

        // Chances.
        { "<giftPowerList>1</giftPowerList>", "giftPowerProb: is missing" },
        { "<ColorToDisplayForBoss><ColorNoForBoss>8</ColorNoForBoss><ColorProbForBoss>100</ColorProbForBoss></ColorToDisplayForBoss>", "ColorNoForBoss: names a colour that does not exist" },
    };

    private const string ListsDiffer = "has more objects than one of the lists beside it",
        NoShape = "something has no known shape, or lies outside the board";

    private static readonly string AHundredGoals = string.Concat(Enumerable.Repeat("False,", 99)) + "True";

    /// <summary>All of them have colour 1.</summary>
    private static string Honeycombs(string rows, string columns, string shapes, string counts) =>
        $"<ShapedHCBlockX>{rows}</ShapedHCBlockX><ShapedHCBlockY>{columns}</ShapedHCBlockY>"
        + $"<ShapedHCSizeRow>{shapes}</ShapedHCSizeRow><ShapedHCColor>1</ShapedHCColor>"
        + $"<ShapedHCCount>{counts}</ShapedHCCount>";

    /// <summary>Each plate covers two by two cells.</summary>
    private static string JamPlates(string rows, string columns, string counts, string colours) =>
        $"<JamSliceBlockX>{rows}</JamSliceBlockX><JamSliceBlockY>{columns}</JamSliceBlockY>"
        + $"<JamSliceCount>{counts}</JamSliceCount><JamSliceColor>{colours}</JamSliceColor>";

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_fault_is_told_with_its_element_and_the_reason(string elements, string fault) =>
        Assert.Equal(fault, Assert.Throws<LevelException>(() => Read(Document(elements))).Message);

    /// <summary>The board has four rows and columns, so a part of each ring lies outside.</summary>
    /// <param name="size">A large ring (102) has three by three cells, a small one (101) two by two.</param>
    /// <param name="row">Of the ring's upper left cell, as <paramref name="column"/>.</param>
    /// <param name="cells">How many of its cells are on the board.</param>
    [Theory]
    [InlineData(102, 2, 2, 4)]
    [InlineData(101, 2, 3, 2)]
    public void A_ring_is_cut_at_the_edge_of_the_board(int size, int row, int column, int cells)
    {
        var board = Read(
            Document(
                $"<RingBlockX>{row}</RingBlockX><RingBlockY>{column}</RingBlockY><RingSizeRow>{size}</RingSizeRow><RingColourId>1</RingColourId><RingColourCount>1</RingColourCount>",
                PlainRows(4, 4)
            )
        );
        Assert.Equal(cells, board.CakeBoxes.AllBoxes[0].Cells.Count);
    }

    [Fact]
    public void Tags_without_end_are_noticed_before_they_take_minutes() =>
        Assert.Throws<System.Xml.XmlException>(() =>
            DocumentStorage.Parse(string.Concat(Enumerable.Repeat("<Level>", 200_000)))
        );

    [Fact]
    public void What_the_editor_leaves_empty_is_read_as_nothing()
    {
        var board = Read(
            Document(
                """
                <topMovingObj>1,5,6</topMovingObj><topMovingObjCounter>3,10,1</topMovingObjCounter>
                <topMovingObjInterval>5,10,1</topMovingObjInterval><topMovingObjAddMove>,2,</topMovingObjAddMove>
                <teleportBlocks>0_0;1_1;0_2;</teleportBlocks>
                """
            )
        );

        // The second of three things from the top has a number there, and the third teleport has no exit.
        Assert.Matches("Patience = 0,.*Patience = 2,.*Patience = 0,", NamedFields.Read(board, "comingFromAbove"));
        Assert.Equal(["0,0", "1,1"], Assert.Single(board.Teleports.Chains).Ends.Select(cell => cell.ToString()));
    }

    [Fact]
    public void A_level_always_has_a_move()
    {
        // The makers have taken more moves from it than it has.
        Prepare(Document(""), level: 1);
        Settings.SetInt("1_ReducedMoves", 25);
        LevelReader.Instance!.ReadLevel();
        Assert.Equal(1, LevelScreen.Instance!.TotalMoves);
    }

    [Theory]
    [InlineData("<Level><NoOfColors>4</NoOfColors></Level>")]
    [InlineData("<Level")]
    [InlineData(null)]
    public void Broken_level_leads_back_to_the_map_and_the_next_one_can_be_played(string? document)
    {
        new SceneObject("lives").Add<LifeController>();
        Stage.Step();
        // No file has this number.
        const int level = 99999;
        var log = new List<string>();
        void Listen(LogLevel level, string text) => log.Add(text);
        Log.Written += Listen;
        try
        {
            Prepare(document, level);
            LevelController.Instance!.StartRoutine(LevelController.Instance!.LoadLevel());
            Stage.Step();
        }
        finally
        {
            Log.Written -= Listen;
        }

        // The board has gone, the screen can be used again, and no life is lost.
        Assert.True(LevelScreen.Instance!.LevelRoot != null);
        Assert.True(LevelController.Instance == null && Board.Instance == null && LevelReader.Instance == null);
        Assert.Equal(LifeController.MaxLivesCount, LifeController.Instance!.LivesCount);
        Assert.Contains(log, line => line.Contains($"Level {level}"));
        Assert.Equal(ScreenNames.CommonPopup, ScreenStack.Instance.PeekScreenName());

        // The next level has its eight cells.
        Assert.Equal(8, Read(Document("")).Grid.Count());
    }

    [Fact]
    public void Numbers_are_read_alike_in_every_language()
    {
        // In many languages 12.5 is written "12,5".
        var culture = CultureInfo.CurrentCulture;
        var commas = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (commas.NumberFormat.NumberDecimalSeparator, commas.NumberFormat.NumberGroupSeparator) = (",", ".");
        CultureInfo.CurrentCulture = commas;
        try
        {
            var board = Read(
                Document("<PosBugSurprise>1,2</PosBugSurprise><PosBugSurpriseProb>12.5,87.5</PosBugSurpriseProb>")
            );
            Assert.Equal("1:12.5,2:87.5", NamedFields.Read(board, "goodBugSurprises"));
            Assert.Equal(Clock.UtcNow, DateText.Read(LevelRecords.Find(1, "")!.StartTime));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Level_against_the_clock_has_no_moves_left_over_from_the_one_before()
    {
        Read(Document(""));
        var screen = LevelScreen.Instance!;
        const int movesOfDocument = 20;
        Assert.Equal(movesOfDocument, screen.TotalMoves);
        screen.ResetLevel();
        Stage.Run(1);

        // Any word but "Moves" means seconds.
        Assert.True(Read(Document("<Mode>time</Mode><TotalTime>60</TotalTime>")).LevelClock.IsTimed);
        const int noMoves = -1;
        Assert.Equal(noMoves, screen.TotalMoves);
        Assert.Equal(noMoves, screen.MovesLeft);
        Assert.Equal("60", screen.MovesText!.Text);
    }

    [Fact]
    public void Next_level_on_the_same_screen_begins_clean()
    {
        // A wide board with a belt, in a wide window.
        const string lanes =
            "<SwipeRow><RowId>0</RowId><Direction>1</Direction><Interval>1</Interval></SwipeRow><CandyBagPowerList>1</CandyBagPowerList><CandyBagPowerProb>100</CandyBagPowerProb>";
        OrientationDetector.Instance.SetOrientation(Orientation.Landscape);
        Read(Document(lanes, PlainRows(2, 8)));
        var screen = LevelScreen.Instance!;
        Assert.Equal(0.9f, screen.LevelRoot!.LocalScale.X, 3);
        Assert.Single(LevelController.Instance!.BoardRoot!.Children, child => child.Name == "lightingRow0");

        screen.ResetLevel();
        Stage.Run(1);
        Assert.DoesNotContain(LevelController.Instance!.BoardRoot!.Children, child =>
            child.Name.StartsWith("lighting")
        );

        Read(Document(""));
        Stage.Step();
        Assert.Equal(1, screen.LevelRoot!.LocalScale.X, 3);
    }
}
