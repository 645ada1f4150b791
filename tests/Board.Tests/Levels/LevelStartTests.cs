using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

public sealed class LevelStartTests : LevelTest
{
    [Fact]
    public void First_try_is_noted_and_later_ones_keep_its_time()
    {
        TrophyClock.Instance.MoveEnd(TimeSpan.FromSeconds(0));
        Prepare(Document(""), level: 7).ReadLevel();
        var first = UserProfile.Instance.GetLevelRecord(7, "")!.StartTime;
        Assert.NotEqual("0", first);
        Assert.Equal(1, UserProfile.Instance.GetLevelRecord(7, "")!.StartSession);

        LevelScreen.Instance!.ResetLevel();
        Stage.Run(5);
        UserProfile.Instance.GetLevelRecord(7, "")!.TrophyStatus = 4;
        Prepare(Document(""), level: 7).ReadLevel();
        var record = UserProfile.Instance.GetLevelRecord(7, "")!;
        Assert.Equal(first, record.StartTime);
        Assert.Equal(0, record.TrophyStatus);
    }

    [Fact]
    public void Ghosts_show_five_looks_in_turn()
    {
        List<int> looks = [];
        for (var i = 0; i < 6; i++)
        {
            Read(Document(""));
            looks.Add(GhostSweets.Look);
            LevelScreen.Instance!.ResetLevel();
            Stage.Run(1);
        }

        Assert.Equal([1, 2, 3, 4, 5, 1], looks);
    }

    [Theory]
    [InlineData(120, 20, false, 18, 2)]
    [InlineData(120, 20, true, 19, 1)]
    [InlineData(9, 20, false, 20, 0)]
    [InlineData(500, 20, false, 18, 2)]
    [InlineData(501, 20, false, 20, 0)]
    [InlineData(120, 7, false, 7, 0)]
    [InlineData(120, 8, false, 6, 2)]
    public void Those_who_win_without_the_combo_get_fewer_moves(
        int level,
        int moves,
        bool isHard,
        int expected,
        int stored
    )
    {
        var reader = Prepare(Document($"<NoOfMoves>{moves}</NoOfMoves>"), level);
        LevelController.Instance!.Combo.Open();
        if (isHard)
            HardLevels.AddToRoad(level);
        Settings.SetInt("LevelCompletedWithoutRewardedVideo", 4);
        Settings.SetInt("LevelFailedWithComboPower", 2);
        reader.ReadLevel();
        Assert.Equal(expected, LevelScreen.Instance!.MovesLeft);
        Assert.Equal(expected, LevelScreen.Instance!.TotalMoves);
        Assert.Equal(stored, Settings.GetInt(level + "_ReducedMoves"));
        Assert.Equal(7, ComboOffer.Moves);
    }

    [Theory]
    [InlineData("")]
    [InlineData("10")]
    [InlineData("ten,500")]
    public void Range_from_the_server_that_cannot_be_read_takes_no_moves(string range)
    {
        var reader = Prepare(Document(""), 120);
        LevelController.Instance!.Combo.Open();
        Settings.SetInt("LevelCompletedWithoutRewardedVideo", 4);
        FirebaseController.Instance.Config.LevelsWithFewerMoves = range;
        reader.ReadLevel();
        Assert.Equal(20, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void Moves_once_taken_stay_taken()
    {
        var reader = Prepare(Document(""), 120);
        Settings.SetInt("120_ReducedMoves", 2);
        reader.ReadLevel();
        Assert.Equal(18, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void The_tenth_level_of_a_tournament_is_not_the_tenth_of_the_road()
    {
        var reader = Prepare(Document(""), 10);
        LevelController.Instance!.Combo.Open();
        HardLevels.AddToRoad(10);
        Settings.SetInt("LevelCompletedWithoutRewardedVideo", 4);
        Settings.SetInt("10_ReducedMoves", 2);
        TournamentManager.Instance.Activate(TournamentType.Level_10);
        TournamentManager.Instance.Enter();
        reader.ReadLevel();
        Assert.Equal(20, LevelScreen.Instance!.MovesLeft);
        Assert.False(LevelReader.HasFewerMoves);
        Assert.False(HardLevels.IsCurrentRoadLevelHard);
        TournamentManager.Instance.Leave();
        Assert.True(LevelReader.HasFewerMoves && HardLevels.IsCurrentRoadLevelHard);
    }

    [Theory]
    [InlineData("46,46,46,46,46,46,46,46,46/46,46,46,46,46,46,46,46,46", "", 0.85f)]
    [InlineData("46,46,46,46,46,46,46,46/46,46,46,46,46,46,46,46", "", 0.95f)]
    [InlineData(
        "46,46/46,46/46,46/46,46/46,46/46,46/46,46",
        "<Objectives>False,False,True</Objectives><Orders><No>40</No><Counts>1</Counts></Orders>",
        0.85f
    )]
    [InlineData("46,46,46/46,46,46", "", 1)]
    public void Board_fits_the_upright_screen(string rows, string elements, float scale)
    {
        Read(Document(elements, rows));
        Assert.Equal(scale, LevelScreen.Instance!.LevelRoot!.LocalScale.X, 3);
        Stage.Run(0.5f);
        Assert.True(LevelReader.Instance == null);
    }

    [Fact]
    public void Objective_rows_are_taken_in_order_until_none_is_left()
    {
        Read(
            Document(
                """
                <Objectives>False,True,True,True,False</Objectives>
                <Orders><No>0,45,3</No><Counts>5,6,7</Counts></Orders><CandybagEntryCol>1,2</CandybagEntryCol>
                """,
                "43,46,14,46/46,46,46,46"
            )
        );
        var rows = LevelScreen
            .Instance!.ObjectiveRoot!.Children.Where(row => row.ActiveSelf)
            .Select(row => $"{row.Name}={row.Require("txt-Count").Require<TextView>().Text}");
        Assert.Equal(["ObjJelly=1", "ObjStone=1", "img-gameobjective-0=5", "img-gameobjective-45=6"], rows);
        Assert.Equal([1, 2], Board.Instance!.CandyBags.CandyBagEntryColumns);
    }

    [Fact]
    public void Frame_has_lines_along_the_edge_and_corners_instead_of_them()
    {
        var board = Read(Document("", "46,46,46,0/46,46,46,0/46,46,46,46"));
        string Frame(int row, int column) =>
            string.Join(
                ' ',
                board
                    .Grid[row, column]
                    .Tile.Children.Where(child => child.Name.StartsWith("Border"))
                    .Select(child => $"{child.Name[6..]}:{child.Require<BoardSprite>().Sprite}")
                    .Order()
            );
        Assert.Equal("Angle3:border-angle", Frame(0, 0));
        Assert.Equal("LineT:border-line", Frame(0, 1));
        Assert.Equal("", Frame(1, 1));
        Assert.Equal("", Frame(0, 3));
        Assert.Equal("LineR:border-line", Frame(1, 2));
        Assert.Equal("LineB:border-line", Frame(2, 2));
        Assert.Equal("Angle1:border-4 Angle4:border-4", Frame(2, 3));
    }

    /// <summary>Bags without a counter of their own have never had exits; who looks for one must bear that.</summary>
    [Theory]
    [InlineData(
        "<FromTop><No>71</No><Counts>3</Counts><Interval>1</Interval><Counter>2</Counter></FromTop>",
        "1,1 1,3"
    )]
    [InlineData("<FromTop><No>71</No><Counts>3</Counts><Interval>1</Interval></FromTop>", "")]
    [InlineData("<CandyTag>0,124</CandyTag>", "1,1 1,3")]
    public void Candy_bags_leave_below_every_column_that_no_teleport_leads_on(string elements, string exits)
    {
        var board = Read(Document(elements + "<teleportBlocks>1_0;0_3;</teleportBlocks>", "46,46,0,46/46,46,0,46"));
        Assert.Equal(exits, string.Join(' ', board.Grid.Where(cell => cell.Tile.Find("candyBagTeleport") != null)));
    }
}
