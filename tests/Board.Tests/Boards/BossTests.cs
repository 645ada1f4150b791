using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class BossTests : BoardTest
{
    private static Board Board => Board.Instance!;

    private Board Open(string level)
    {
        LevelScene.Open(Path.Combine(Levels.SampleLevelTests.Folder, level + ".xml"), hasLesson: false);
        Stage.Step();
        Settle();
        return Board;
    }

    private void Settle()
    {
        for (var end = Stage.Time + 60; !InputController.IsInputEnabled && !Board.IsWinSettled; Stage.Step())
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    private void EndMove()
    {
        Board.Set("damageInMove", 0);
        InputController.Instance.DisableInput();
        Board.StartRoutine(Board.EndMove(countMove: true));
        Settle();
    }

    private static int Snow(Board board) => board.Grid.Count(cell => cell.Code == CellCode.Snow);

    [Fact]
    public void His_snow_covers_a_line_and_thaws_in_four_moves()
    {
        var board = Open("boss-colours");
        board.Set("attackSchedule", (int[])[3, 9, 99]);
        board.Set("attackModes", (int[])[1]);
        board.Set("attackChances", (int[])[100]);
        EndMove();
        EndMove();
        Assert.Equal("Ready", BossAnimations.Instance!.CharacterAnimation!.AnimationName[..5]);
        Assert.Equal(0, Snow(board));
        EndMove();
        var row = int.Parse(board.Read("frozenRows"));
        Assert.Equal(7, Snow(board));
        Assert.Equal(
            ["snow3LayerL", "snow2LayerH", "snow3LayerR"],
            new[] { 0, 3, 6 }.Select(column =>
                board.Grid[row, column].Tile.Require("root/SnowObject").Require<BoardSprite>().Sprite
            )
        );

        // What a hit frees shows its neighbours' edges.
        for (var i = 0; i < 4; i++)
        {
            board.StepHits.ForgetCells();
            board.HitCell(board.Grid[row, 3]);
        }

        Assert.Equal("snow3LayerR", board.Grid[row, 2].Tile.Require("root/SnowObject").Require<BoardSprite>().Sprite);
        for (var left = 3; left >= 1; left--)
        {
            EndMove();
            Assert.Equal(6, Snow(board));
        }

        EndMove();
        Assert.Equal(0, Snow(board));
        Assert.False(board.Boss.HasFrozenLines);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Snow_over_every_move_thaws_before_the_level_could_be_lost(bool isAlmostBeaten)
    {
        var board = Open("boss-colours");
        if (isAlmostBeaten)
            board.StartRoutine(board.Boss.ReduceHealth(99));
        foreach (var row in board.Grid.Rows)
        {
            board.Set("attackMode", 1);
            board.StartRoutine(board.Boss.FreezeLines(row[0]));
        }

        Stage.Run(0.5f);
        Assert.Equal(49, Snow(board));
        // What thaws here hits him.
        if (isAlmostBeaten)
            foreach (var cell in board.Grid.Rows[6][..3])
                cell.Piece!.Name = PieceNames.SweetName(2);
        board.StartRoutine(HintFinder.Instance!.CheckForMove());
        Assert.True(board.Shuffle.IsShuffling);
        while (board.Shuffle.IsShuffling)
            Stage.Step();
        Stage.Run(1);
        HintFinder.Instance.FindMoves();
        Assert.Equal(0, Snow(board));
        Assert.False(board.IsGameOver);
        Assert.Equal(isAlmostBeaten, board.IsWon);
        Assert.True(isAlmostBeaten || (HintFinder.Instance.HasMove && InputController.IsInputEnabled));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1, 99)]
    public void Much_damage_in_one_move_stuns_him_for_that_move_and_the_next(params int[] schedule)
    {
        var board = Open("boss-colours");
        board.Set("attackSchedule", (int[])[.. schedule]);
        board.Set("damageInMove", 8);
        board.StartRoutine(board.Boss.ReduceHealth(8));
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: true));
        Settle();
        Assert.Equal(0, Snow(board));
        board.TimesAndMoves.CreditMoves(3);
        EndMove();
        Assert.Equal(0, Snow(board));
        Assert.Equal("0", board.Read("stunnedMove"));
        EndMove();
        Assert.NotEqual(0, Snow(board));
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.8f)]
    public void Beaten_between_two_moves_he_still_loses_the_level(float delay)
    {
        var board = Open("boss-colours");
        // Other goals don't save him.
        board.Goals.Open(Objective.Jelly);
        board.StartRoutine(board.Boss.ReduceHealth(100, delay));
        Stage.Run(delay + 1);
        Assert.True(board.IsWon && board.IsWinSettled);
        Assert.Empty(board.Boss.HealthText);
    }

    [Fact]
    public void Found_bears_hurt_him_and_freed_worms_make_him_well()
    {
        var board = Open("bears-and-worms");
        board.Set("bossColours", "");
        board.StartRoutine(board.Boss.ReduceHealth(50));
        Assert.Equal("50 %", Health(board));
        board.Set("damageInMove", 0);
        Hit(board, 2, [1, 2, 3]);
        Assert.Equal("42 %", Health(board));
        Assert.Equal(1, board.Counted(OrderId.HiddenObject));
        Assert.All(board.Grid.Rows[2][1..4], cell => Assert.Null(cell.Tile.Get<HiddenObjectCell>()));

        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        Hit(board, 4, [2, 3, 4]);
        Assert.Equal("46 %", Health(board));
        Assert.Equal(0, board.Worms.WormsLeft);
        Assert.Equal(["wormDeath", "BossLaughSound"], heard.Where(clip => clip is "wormDeath" or "BossLaughSound"));

        board.StartRoutine(board.Boss.FireRocket());
        Stage.Run(1);
        Settle();
        Stage.Run(0.1f);
        Assert.Equal("38 %", Health(board));
        Assert.Equal("Hit_DZ1", BossAnimations.Instance!.CharacterAnimation!.AnimationName);
    }

    [Fact]
    public void After_a_worm_has_healed_him_the_board_takes_touches_at_once()
    {
        var board = Open("bears-and-worms");
        board.Boss.ExpectHealth(4);
        board.Set("isHealed", true);
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: true));
        while (board.IsEndOfMoveRunning)
            Stage.Step();
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void His_snowball_hits_its_cell_though_the_window_is_turned()
    {
        var board = Open("boss-colours");
        var (window, target) = (Stage.View.Pixels, board.Grid[0, 6]);
        var before = target.Tile.Position;
        board.StartRoutine(board.Boss.ThrowSnowball(BossAnimations.Instance!, target));
        Stage.Run(0.5f);
        Stage.View.Resize((int)window.Y, (int)window.X);
        Stage.Run(0.55f);
        var (ball, cell) = (Stage.Find("snowball(Clone)")!.Position, target.Tile.Position);
        Assert.NotEqual(before.X, cell.X, 0.1f);
        Assert.True(Vector3.Distance(cell with { Z = ball.Z }, ball) < 0.01f);
    }

    private static string Health(Board board) => board.Boss.HealthText;

    /// <summary>Destroys what stands on the cells, twice.</summary>
    private void Hit(Board board, int row, int[] columns)
    {
        for (var hit = 0; hit < 2; hit++)
        {
            board.BeginMove();
            board.HitAndQueue([.. columns.Select(column => board.Grid[row, column])]);
            board.StartRoutine(board.PowerEffects.EndPower());
            Settle();
        }
    }

    [Fact]
    public void He_fidgets_only_while_he_is_there()
    {
        Open("boss-colours");
        var boss = BossAnimations.Instance!;
        boss.PlayLevelStart();
        Stage.Run(11);
        Assert.True(boss.IsCallPending(nameof(boss.Fidget)));
        LevelScreen.Instance!.BossCharacter!.SetActive(false);
        Assert.False(boss.IsCallPending(nameof(boss.Fidget)));
    }

    [Fact]
    public void Torn_paper_shows_which_neighbours_are_gone()
    {
        var board = Open("hidden-object");
        var paper = board.Grid[2, 1].Tile.Require("root/HiddenObj/root");
        board.HiddenObjects.TearCover(board.Grid[2, 2]);
        Assert.Equal(
            ["wrap-top-torn-cream", "wrap-bottom-torn-cream"],
            new[] { "0", "2" }.Select(piece => paper.Require("layer1/" + piece).Require<BoardSprite>().Sprite)
        );
        Assert.False(paper.Require("layer1/1").Require<BoardSprite>().Enabled);
        Assert.True(paper.Require("layer2/1").Require<BoardSprite>().Enabled);
        for (var column = 1; column <= 3; column++)
        {
            Assert.Empty(board.HiddenObjects.ReadyHiddenObjects);
            board.HiddenObjects.TearCover(board.Grid[2, column]);
            board.HiddenObjects.TearCover(board.Grid[2, column]);
        }

        Assert.Equal([board.Grid[2, 1]], board.HiddenObjects.ReadyHiddenObjects);
    }
}
