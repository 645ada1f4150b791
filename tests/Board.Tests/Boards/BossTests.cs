using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Some levels have a boss, a yeti. The player beats him with sweets of certain colours; he throws snowballs that cover
/// whole rows or columns with snow. What lies hidden on his board hurts him or makes him well.
/// </summary>
public sealed class BossTests : BoardTest
{
    private const int CellsInRow = 7;

    private static Board Board => Board.Instance!;

    /// <param name="level">A file of tests/levels.</param>
    private Board Open(string level)
    {
        LevelScene.Open(Path.Combine(Levels.SampleLevelTests.Folder, level + ".xml"), hasLesson: false);
        Stage.Step();
        Settle();
        return Board;
    }

    /// <summary>Runs the game until the player may move again, or has won.</summary>
    private void Settle()
    {
        for (var end = Stage.Time + 60; !InputController.IsInputEnabled && !Board.IsWinFinal; Stage.Step())
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    /// <summary>Ends a move in which the player has not hurt him.</summary>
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
        // He throws after the third and after the ninth move.
        board.Set("attackSchedule", (int[])[3, 9, 99]);
        board.Set("attacks", $"{(int)SnowballAttack.Row}:100");

        // One move ahead he takes aim.
        EndMove();
        EndMove();
        Assert.Equal("Ready", BossAnimations.Instance!.CharacterAnimation!.AnimationName[..5]);
        Assert.Equal(0, Snow(board));
        // The snow has an edge at each end of the row.
        EndMove();
        var row = int.Parse(board.Read("frozenRows"));
        Assert.Equal(CellsInRow, Snow(board));
        Assert.Equal("snow3LayerL", PictureOfSnow(column: 0));
        Assert.Equal("snow2LayerH", PictureOfSnow(column: 3));
        Assert.Equal("snow3LayerR", PictureOfSnow(column: 6));

        // Four hits free the cell in the middle, and the one beside it gets an edge.
        for (var hit = 0; hit < 4; hit++)
        {
            board.StepHits.ResetCells();
            board.HitCell(board.Grid[row, 3]);
        }

        Assert.Equal("snow3LayerR", PictureOfSnow(column: 2));

        // The rest lies for three moves, and thaws with the fourth.
        for (var move = 1; move <= 3; move++)
        {
            EndMove();
            Assert.Equal(CellsInRow - 1, Snow(board));
        }

        EndMove();
        Assert.Equal(0, Snow(board));
        Assert.False(board.FrozenLines.HasAny);

        string PictureOfSnow(int column) =>
            board.Grid[row, column].Tile.Require("root/SnowObject").Require<BoardSprite>().Sprite;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Snow_over_every_move_thaws_before_the_level_could_be_lost(bool isAlmostBeaten)
    {
        var board = Open("boss-colours");
        if (isAlmostBeaten)
            board.StartRoutine(board.BossDamage.ReduceHealth(99));
        foreach (var row in board.Grid.Rows)
        {
            board.StartRoutine(board.FrozenLines.Freeze(row[0], SnowballAttack.Row));
        }

        Stage.Run(0.5f);
        Assert.Equal(CellsInRow * board.Grid.Rows.Count, Snow(board));

        // As soon as it has thawed, three sweets of a colour that hurts him match, and he is beaten.
        if (isAlmostBeaten)
            foreach (var cell in board.Grid.Rows[6][..3])
                cell.Piece!.Name = PieceNames.SweetName(2);

        // The board has no move, so it is shuffled. For that the snow has to go.
        board.StartRoutine(HintFinder.Instance!.CheckForMove());
        Assert.True(board.Shuffle.IsShuffling);
        while (board.Shuffle.IsShuffling)
            Stage.Step();
        Stage.Run(1);
        board.MoveSearch.Search();
        Assert.Equal(0, Snow(board));
        Assert.False(board.IsGameOver);
        Assert.Equal(isAlmostBeaten, board.IsWon);
        if (!isAlmostBeaten)
            Assert.True(board.MoveSearch.HasMove && InputController.IsInputEnabled);
    }

    /// <param name="schedule">He would throw after each move, or after the first.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(1, 99)]
    public void Much_damage_in_one_move_stuns_him_for_that_move_and_the_next(params int[] schedule)
    {
        var board = Open("boss-colours");
        board.Set("attackSchedule", (int[])[.. schedule]);
        const int stunningDamage = 8;
        board.Set("damageInMove", stunningDamage);
        board.StartRoutine(board.BossDamage.ReduceHealth(stunningDamage));
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: true));
        Settle();
        Assert.Equal(0, Snow(board));

        // Moves that the player gets meanwhile change nothing.
        board.MoveCredit.GiveMoves(3);
        EndMove();
        Assert.Equal(0, Snow(board));
        Assert.False(board.BossStun.IsStunned);

        // Now he throws again.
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
        board.StartRoutine(board.BossDamage.ReduceHealth(100, delay, isHardHit: delay == 0));
        Stage.Run(delay + 1);
        Assert.True(board.IsWon && board.IsWinFinal);
        Assert.Empty(board.Boss.HealthText);
    }

    [Fact]
    public void Found_bears_hurt_him_and_freed_worms_make_him_well()
    {
        var board = Open("bears-and-worms");
        board.Set("bossColours", "");
        board.StartRoutine(board.BossDamage.ReduceHealth(50));
        Assert.Equal("50 %", board.Boss.HealthText);

        // A bear lies hidden in the third row.
        board.Set("damageInMove", 0);
        HitTwice(board.Grid.Rows[2][1..4]);
        Assert.Equal("42 %", board.Boss.HealthText);
        Assert.Equal(1, board.Counted(OrderId.HiddenObject));
        Assert.All(board.Grid.Rows[2][1..4], cell => Assert.Null(cell.Tile.Get<HiddenObjectCell>()));

        // A worm lies in the fifth.
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        HitTwice(board.Grid.Rows[4][2..5]);
        Assert.Equal("46 %", board.Boss.HealthText);
        Assert.Equal(0, board.Worms.WormsLeft);
        Assert.Equal(["wormDeath", "BossLaughSound"], heard.Where(clip => clip is "wormDeath" or "BossLaughSound"));

        // The next rocket hurts him as before.
        board.StartRoutine(board.BossRocket.Fire());
        Stage.Run(1);
        Settle();
        Stage.Run(0.1f);
        Assert.Equal("38 %", board.Boss.HealthText);
        Assert.Equal("Hit_DZ1", BossAnimations.Instance!.CharacterAnimation!.AnimationName);
    }

    [Fact]
    public void A_late_hit_counts_while_the_player_sees_how_a_worm_has_healed_him()
    {
        var board = Open("bears-and-worms");
        board.StartRoutine(board.BossDamage.ReduceHealth(50));
        board.StartRoutine(board.BossHealing.ShowGain());
        Stage.Run(0.1f);
        board.StartRoutine(board.BossDamage.ReduceHealth(10));
        Assert.Equal("40 %", board.Boss.HealthText);

        Stage.Run(1);
        board.StartRoutine(board.BossDamage.ReduceHealth(10));
        Assert.Equal("30 %", board.Boss.HealthText);
    }

    [Fact]
    public void After_a_worm_has_healed_him_the_board_takes_touches_at_once()
    {
        var board = Open("bears-and-worms");
        board.BossHealing.OnWormFreed();
        board.Set("IsHealedInMove", true);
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
        var target = At("0,6");
        var placeBefore = target.Tile.Position;
        board.StartRoutine(board.SnowballThrow.Throw(BossAnimations.Instance!, target, SnowballAttack.None));

        // While the ball flies, width and height of the window are exchanged.
        Stage.Run(0.5f);
        var window = Stage.View.Pixels;
        Stage.View.Resize((int)window.Y, (int)window.X);
        Stage.Run(0.55f);

        var ball = Stage.Find("snowball(Clone)")!.Position;
        var place = target.Tile.Position;
        Assert.NotEqual(placeBefore.X, place.X, 0.1f);
        Assert.True(Vector3.Distance(place with { Z = ball.Z }, ball) < 0.01f);
    }

    /// <summary>Hits cells in two moves, which breaks what covers the hidden things.</summary>
    private void HitTwice(List<Cell> cells)
    {
        for (var hit = 0; hit < 2; hit++)
        {
            Board.StartMove();
            Board.HitAndQueue([.. cells]);
            Board.StartRoutine(Board.PowerEffects.EndPower());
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
        // A picture lies across three cells, under two layers of paper.
        var board = Open("hidden-object");
        Cell[] cells = [At("2,1"), At("2,2"), At("2,3")];

        // The middle cell loses a layer. On its neighbour the piece of paper towards it is gone, the others are torn.
        board.HiddenObjects.TearCover(cells[1]);
        Assert.Equal("wrap-top-torn-cream", PieceOfPaper("layer1/0").Sprite);
        Assert.Equal("wrap-bottom-torn-cream", PieceOfPaper("layer1/2").Sprite);
        Assert.False(PieceOfPaper("layer1/1").Enabled);
        Assert.True(PieceOfPaper("layer2/1").Enabled);

        foreach (var cell in cells)
        {
            Assert.Empty(board.HiddenObjects.ReadyHiddenObjects);
            board.HiddenObjects.TearCover(cell);
            board.HiddenObjects.TearCover(cell);
        }

        Assert.Equal([cells[0]], board.HiddenObjects.ReadyHiddenObjects);

        BoardSprite PieceOfPaper(string name) =>
            cells[0].Tile.Require("root/HiddenObj/root").Require(name).Require<BoardSprite>();
    }
}
