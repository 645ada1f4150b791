using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// What the start of a level decides: how many moves it has, how large the board is, and what stands around it.
/// </summary>
public sealed class LevelStartTests : LevelTest
{
    /// <summary>The moves of a level that says nothing else.</summary>
    private const int UsualMoves = 20;

    private const string WinsWithoutCombo = "LevelCompletedWithoutRewardedVideo",
        LossesWithCombo = "LevelFailedWithComboPower";

    /// <summary>The setting that keeps how many moves were taken from a level.</summary>
    private static string TakenMovesOf(int level) => $"{level}_ReducedMoves";

    [Fact]
    public void First_try_is_noted_and_later_ones_keep_its_time()
    {
        // No event for wins in a row runs, so the record must not name any.
        TrophyClock.Instance.MoveEnd(TimeSpan.Zero);
        Prepare(Document(""), level: 7).ReadLevel();
        var first = LevelRecords.Find(7, "")!.StartTime;
        Assert.NotEqual("0", first);
        Assert.Equal(1, LevelRecords.Find(7, "")!.StartSession);

        // The player leaves the level, and comes back.
        LevelScreen.Instance!.ResetLevel();
        Stage.Run(5);
        LevelRecords.Find(7, "")!.WinsInRow = 4;
        Prepare(Document(""), level: 7).ReadLevel();
        var record = LevelRecords.Find(7, "")!;
        Assert.Equal(first, record.StartTime);
        Assert.Equal(0, record.WinsInRow);
    }

    [Fact]
    public void Ghosts_show_five_looks_in_turn()
    {
        // The look changes from level to level.
        List<int> looks = [];
        for (var level = 1; level <= 6; level++)
        {
            Read(Document(""));
            looks.Add(GhostFigure.LookNumber);
            LevelScreen.Instance!.ResetLevel();
            Stage.Run(1);
        }

        Assert.Equal([1, 2, 3, 4, 5, 1], looks);
    }

    /// <summary>
    /// Who wins easily loses two moves, in hard levels one. That holds from level 10 to level 500, and where at least
    /// eight moves are given.
    /// </summary>
    [Theory]
    [InlineData(120, 20, false, 2)]
    [InlineData(120, 20, true, 1)]
    [InlineData(9, 20, false, 0)]
    [InlineData(500, 20, false, 2)]
    [InlineData(501, 20, false, 0)]
    [InlineData(120, 7, false, 0)]
    [InlineData(120, 8, false, 2)]
    public void Those_who_win_without_the_combo_get_fewer_moves(int level, int moves, bool isHard, int taken)
    {
        var reader = Prepare(Document($"<NoOfMoves>{moves}</NoOfMoves>"), level);
        LevelController.Instance!.ComboOffer.Open();
        if (isHard)
            HardLevels.AddToRoad(level);
        Settings.SetInt(WinsWithoutCombo, 4);
        Settings.SetInt(LossesWithCombo, 2);
        reader.ReadLevel();
        Assert.Equal(moves - taken, LevelScreen.Instance!.MovesLeft);
        Assert.Equal(moves - taken, LevelScreen.Instance!.TotalMoves);
        Assert.Equal(taken, Settings.GetInt(TakenMovesOf(level)));
        // After two losses with a combo, the next one brings more moves.
        Assert.Equal(7, ComboOffer.Moves);
    }

    [Theory]
    [InlineData("")]
    [InlineData("10")]
    [InlineData("ten,500")]
    public void Range_from_the_server_that_cannot_be_read_takes_no_moves(string range)
    {
        var reader = Prepare(Document(""), level: 120);
        LevelController.Instance!.ComboOffer.Open();
        Settings.SetInt(WinsWithoutCombo, 4);
        FirebaseController.Instance.Config.LevelsWithFewerMoves = range;
        reader.ReadLevel();
        Assert.Equal(UsualMoves, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void Moves_once_taken_stay_taken()
    {
        var reader = Prepare(Document(""), level: 120);
        Settings.SetInt(TakenMovesOf(120), 2);
        reader.ReadLevel();
        Assert.Equal(UsualMoves - 2, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void The_tenth_level_of_a_tournament_is_not_the_tenth_of_the_road()
    {
        // The tenth level of the road is hard, and has lost two moves.
        var reader = Prepare(Document(""), level: 10);
        LevelController.Instance!.ComboOffer.Open();
        HardLevels.AddToRoad(10);
        Settings.SetInt(WinsWithoutCombo, 4);
        Settings.SetInt(TakenMovesOf(10), 2);

        TimedEvents.Instance.Activate(TimedEventKind.Level_10);
        TimedEvents.Instance.EnterTournament();
        reader.ReadLevel();
        Assert.Equal(UsualMoves, LevelScreen.Instance!.MovesLeft);
        Assert.False(FewerMoves.AppliesToCurrentLevel);
        Assert.False(HardLevels.IsCurrentRoadLevelHard);

        // Back on the road, both are true again.
        TimedEvents.Instance.LeaveTournament();
        Assert.True(FewerMoves.AppliesToCurrentLevel && HardLevels.IsCurrentRoadLevelHard);
    }

    [Theory]
    [InlineData(2, 9, false, 0.85f)]
    [InlineData(2, 8, false, 0.95f)]
    [InlineData(7, 2, true, 0.85f)] // Ice bags leave below the board, and need some room there.
    [InlineData(2, 3, false, 1)]
    public void Board_fits_the_upright_screen(int rows, int columns, bool hasIceBags, float scale)
    {
        Read(Document(hasIceBags ? Goals("Orders") + Orders("IceBag=1") : "", PlainRows(rows, columns)));
        Assert.Equal(scale, LevelScreen.Instance!.LevelRoot!.LocalScale.X, 3);
        Stage.Run(0.5f);
        Assert.True(LevelReader.Instance == null);
    }

    [Fact]
    public void Objective_rows_are_taken_in_order_until_none_is_left()
    {
        Read(
            Document(
                Goals("Jelly Stone Orders")
                    + Orders("Sweet1=5 CandyBag=6 Sweet4=7")
                    + "<CandybagEntryCol>1,2</CandybagEntryCol>",
                "Jelly . Stone . / . . . ."
            )
        );
        var rows = LevelScreen
            .Instance!.ObjectiveRoot!.Children.Where(row => row.ActiveSelf)
            .Select(row => $"{row.Name}={row.Require("txt-Count").Require<TextView>().Text}");

        // The screen has four rows, so the last order has none.
        Assert.Equal(["ObjJelly=1", "ObjStone=1", "img-gameobjective-0=5", "img-gameobjective-45=6"], rows);
        Assert.Equal([1, 2], Board.Instance!.CandyBagEntries.CandyBagEntryColumns);
    }

    [Fact]
    public void Frame_has_lines_along_the_edge_and_corners_instead_of_them()
    {
        var board = Read(Document("", ". . . Hole / . . . Hole / . . . ."));
        Assert.Equal("Angle3:border-angle", Frame(0, 0));
        Assert.Equal("LineT:border-line", Frame(0, 1));
        Assert.Equal("", Frame(1, 1));
        Assert.Equal("", Frame(0, 3));
        Assert.Equal("LineR:border-line", Frame(1, 2));
        Assert.Equal("LineB:border-line", Frame(2, 2));
        Assert.Equal("Angle1:border-4 Angle4:border-4", Frame(2, 3));

        // The parts of the frame on a cell are called "BorderLineT" and so on: T is the top, R the right, B the bottom.
        string Frame(int row, int column)
        {
            const string border = "Border";
            var parts = board.Grid[row, column].Tile.Children.Where(part => part.Name.StartsWith(border));
            var names = parts.Select(part => $"{part.Name[border.Length..]}:{part.Require<BoardSprite>().Sprite}");
            return string.Join(' ', names.Order());
        }
    }

    /// <summary>Levels with bags on the board or from the top, and the cells with exits.</summary>
    public static TheoryData<string, string> LevelsWithCandyBags =>
        new()
        {
            { $"<CandyTag>0,{LevelId.CandyBags}</CandyTag>", "1,1 1,3" },
            { BagsFromTop("<Counter>2</Counter>"), "1,1 1,3" },
            // Bags without a counter of their own have never had exits; who looks for one must bear that.
            { BagsFromTop(""), "" },
        };

    private static string BagsFromTop(string counter) =>
        $"<FromTop><No>{FromTopId.CandyBags}</No><Counts>3</Counts><Interval>1</Interval>{counter}</FromTop>";

    [Theory]
    [MemberData(nameof(LevelsWithCandyBags))]
    public void Candy_bags_leave_below_every_column_that_no_teleport_leads_on(string elements, string exits)
    {
        // A teleport leads from the foot of the first column to the last, and the third has no cells.
        const string teleport = "<teleportBlocks>1_0;0_3;</teleportBlocks>";
        var board = Read(Document(elements + teleport, ". . Hole . / . . Hole ."));
        Assert.Equal(exits, string.Join(' ', board.Grid.Where(cell => cell.Tile.Find("candyBagTeleport") != null)));
    }
}
