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
    /// <summary>A fault, and the element that is to blame.</summary>
    public static TheoryData<string, string> Broken => new()
    {
        { "<NoOfColors>many</NoOfColors>", "NoOfColors" },
        { "<Mode>Time</Mode>", "TotalTime" },
        { "<Objectives>True,False</Objectives>", "Objectives" },
        { "<Objectives>True,False,False</Objectives>", "TargetScore" },
        { "<Objectives>False,False,True</Objectives>", "Orders" },
        { "<Objectives>False,False,True</Objectives><Orders><No>1,2</No><Counts>5</Counts></Orders>", "Orders/Counts" },
        { $"<Objectives>{string.Concat(Enumerable.Repeat("False,", 99))}True</Objectives>", "Objectives" },
        { "<Objectives>False,False,True</Objectives><Orders><No>999</No><Counts>5</Counts></Orders>", "Orders/No" },
        { "<Star>1,2</Star>", "Star" },
        { "<FromTop><No>1</No><Counts>x</Counts></FromTop>", "FromTop/Counts" },
        { "<FromTop><No>1,2</No><Counts>3,3</Counts><Interval>1</Interval></FromTop>", "FromTop/No" },
        { "<FromTop><No>1,2</No><Counts>3,3</Counts><Interval>1,1</Interval><Column>0</Column></FromTop>", "FromTop/No" },
        { "<FromTop><No>1</No><Counts>3</Counts><Interval>1</Interval><Counter2>2/x</Counter2></FromTop>", "FromTop/Counter2" },
        { "<SwipeRow><RowId>9</RowId><Direction>1</Direction><Interval>1</Interval></SwipeRow>", "RowId" },
        { "<giftPowerList>1</giftPowerList>", "giftPowerProb" },
        { "<ColorToDisplayForBoss><ColorNoForBoss>8</ColorNoForBoss><ColorProbForBoss>100</ColorProbForBoss></ColorToDisplayForBoss>", "ColorNoForBoss" },
        { "<SquareMatchUpdate>3</SquareMatchUpdate>", "SquareMatchUpdate" },
        { "<teleportBlocks>0_0;7_7</teleportBlocks>", "teleportBlocks" },
        { "<BlockTag>46,46</BlockTag>", "BlockTag" },
        { $"<BlockTag>46{new string(',', 100_000)}</BlockTag>", "BlockTag" },
        { string.Concat(Enumerable.Repeat("<BlockTag>46,46,46,46</BlockTag>", 10_000)), "BlockTag" },
        { "<NoOfMoves>2147483647</NoOfMoves>", "NoOfMoves" },
        { "<NoOfMoves>0</NoOfMoves>", "NoOfMoves" },
        { "<Mode>Time</Mode><TotalTime>2147483647</TotalTime>", "TotalTime" },
        { "<FromTop><No>1</No><Counts>2147483647</Counts><Interval>1</Interval></FromTop>", "FromTop/Counts" },
        { "<BlockTag>46,,46,46</BlockTag>", "BlockTag" },
        { "<CandyTag>1,1,1,1,1</CandyTag>", "CandyTag" },
        { "<RingBlockX>0,1</RingBlockX><RingBlockY>0</RingBlockY><RingSizeRow>101,101</RingSizeRow>", "RingBlockX" },
        { "<RingBlockX>0</RingBlockX><RingBlockY>0</RingBlockY><RingSizeRow>107</RingSizeRow>", "RingBlockX" },
        { "<coneBlockX>99</coneBlockX><coneBlockY>0</coneBlockY><coneSizeRow>101</coneSizeRow><coneVariationId>1</coneVariationId>", "coneBlockX" },
        { "<Objectives>False,False,True</Objectives><Orders><No>21</No><Counts>0</Counts></Orders>", "Orders/Counts" },
        { "<ShapedHCBlockX>0</ShapedHCBlockX><ShapedHCBlockY>0</ShapedHCBlockY><ShapedHCSizeRow>7</ShapedHCSizeRow><ShapedHCColor>1</ShapedHCColor><ShapedHCCount>5</ShapedHCCount>", "ShapedHCSizeRow" },
        { "<ShapedHCBlockX>0,2</ShapedHCBlockX><ShapedHCBlockY>0,0</ShapedHCBlockY><ShapedHCSizeRow>1014,1014</ShapedHCSizeRow><ShapedHCColor>1</ShapedHCColor><ShapedHCCount>5,5</ShapedHCCount>", "ShapedHCSizeRow" },
        { "<JamSliceBlockX>0,0</JamSliceBlockX><JamSliceBlockY>0,2</JamSliceBlockY><JamSliceCount>1,1</JamSliceCount><JamSliceColor>1,2</JamSliceColor>", "JamSliceColor" },
        { "<JamSliceBlockX>0,0</JamSliceBlockX><JamSliceBlockY>0,2</JamSliceBlockY><JamSliceCount>1</JamSliceCount><JamSliceColor>1;2</JamSliceColor>", "JamSliceBlockX" },
        { "<JamSliceBlockX>1</JamSliceBlockX><JamSliceBlockY>3</JamSliceBlockY><JamSliceCount>1</JamSliceCount><JamSliceColor>1</JamSliceColor>", "JamSliceBlockX" },
    };

    [Theory]
    [MemberData(nameof(Broken))]
    public void Fault_names_the_element(string elements, string place) =>
        Assert.Equal(place, Assert.Throws<LevelException>(() => Read(Document(elements))).Place);

    /// <summary>The board has four rows and columns. Only whole rings have as many rows as columns.</summary>
    /// <param name="size">102 is a large ring, 101 a small one.</param>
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
        Assert.Equal(cells, board.Rings.AllRings[0].Cells.Count);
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
        // More moves were taken from it than it has.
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
        Assert.Equal(5, LifeController.Instance!.LivesCount);
        Assert.Contains(log, line => line.Contains($"Level {level}"));
        Assert.Equal(ScreenNames.CommonPopup, ScreenStack.Instance.PeekScreenName());

        // The next level has its eight cells.
        Assert.Equal(8, Read(Document("")).Grid.Count());
    }

    [Fact]
    public void Reader_that_was_left_behind_does_not_take_the_screen_with_it()
    {
        var old = Prepare();
        var next = old.Object.Add<LevelReader>();
        Assert.Same(next, LevelReader.Instance);
        Stage.Step();
        Assert.True(old == null && next != null && next.Object != null);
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
            Assert.Equal(Clock.Utc, DateText.Read(LevelRecords.Find(1, "")!.StartTime));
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
        Assert.Equal(20, screen.TotalMoves);
        screen.ResetLevel();
        Stage.Run(1);

        Read(Document("<Mode>Time</Mode><TotalTime>60</TotalTime>"));
        Assert.Equal(-1, screen.TotalMoves);
        Assert.Equal(-1, screen.MovesLeft);
        Assert.Equal("60", screen.MovesText!.Text);
    }

    [Fact]
    public void Next_level_on_the_same_screen_begins_clean()
    {
        // A wide board with a belt, in a wide window.
        const string lanes =
            "<SwipeRow><RowId>0</RowId><Direction>1</Direction><Interval>1</Interval></SwipeRow><CandyBagPowerList>1</CandyBagPowerList><CandyBagPowerProb>100</CandyBagPowerProb>";
        OrientationDetector.Instance.LayOut(OrientationDetector.LandscapeLeft);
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
