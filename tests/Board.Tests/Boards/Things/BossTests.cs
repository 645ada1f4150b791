using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Some levels have a boss, a yeti. The player beats him with sweets of certain colours; he throws snowballs that cover
/// whole rows or columns with snow. What lies hidden on his board hurts him or makes him well.
/// </summary>
public sealed class BossTests : LevelPlayTest
{
    private const int CellsInRow = 7;

    /// <summary>Ends a move in which the player has not hurt him. Then he may throw.</summary>
    private void EndMove()
    {
        Board.Set("damageInMove", 0);
        InputController.Instance.DisableInput();
        Board.StartRoutine(Board.EndMove(countMove: true));
        Settle();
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

    private static int CellsUnderSnow() => Board.Grid.Count(cell => cell.Code == CellCode.Snow);

    [Fact]
    public void His_snow_covers_a_line_and_thaws_in_four_moves()
    {
        Open("boss-colours");
        // He throws after the third and after the ninth move, and always at a row.
        Board.Set("attackSchedule", (int[])[3, 9, 99]);
        Board.Set("attacks", $"{(int)SnowballAttack.Row}:100");

        // After the second move he takes aim.
        EndMove();
        EndMove();
        Assert.Equal("Ready", BossAnimations.Instance!.CharacterAnimation!.AnimationName[..5]);
        Assert.Equal(0, CellsUnderSnow());

        // After the third one a row lies under snow, which has an edge at each end.
        EndMove();
        var row = int.Parse(Board.Read("frozenRows"));
        Assert.Equal(CellsInRow, CellsUnderSnow());
        Assert.Equal("snow3LayerL", PictureOfSnow(column: 0));
        Assert.Equal("snow2LayerH", PictureOfSnow(column: 3));
        Assert.Equal("snow3LayerR", PictureOfSnow(column: 6));

        // Four hits free the cell in the middle, and the one beside it gets an edge.
        for (var hit = 0; hit < 4; hit++)
        {
            Board.StepHits.ResetCells();
            Board.HitCell(Board.Grid[row, 3]);
        }

        Assert.Equal("snow3LayerR", PictureOfSnow(column: 2));

        // The rest lies for three moves, and thaws with the fourth.
        for (var move = 1; move <= 3; move++)
        {
            EndMove();
            Assert.Equal(CellsInRow - 1, CellsUnderSnow());
        }

        EndMove();
        Assert.Equal(0, CellsUnderSnow());
        Assert.False(Board.FrozenLines.HasAny);

        string PictureOfSnow(int column) =>
            Board.Grid[row, column].Tile.Require("root/SnowObject").Require<BoardSprite>().Sprite;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Snow_over_every_move_thaws_before_the_level_could_be_lost(bool isAlmostBeaten)
    {
        Open("boss-colours");
        if (isAlmostBeaten)
            Board.StartRoutine(Board.BossDamage.ReduceHealth(99));
        foreach (var row in Board.Grid.Rows)
        {
            Board.StartRoutine(Board.FrozenLines.Freeze(row[0], SnowballAttack.Row));
        }

        Stage.Run(0.5f);
        Assert.Equal(CellsInRow * Board.Grid.Rows.Count, CellsUnderSnow());

        // As soon as it has thawed, three sweets of a colour that hurts him match, and he is beaten.
        if (isAlmostBeaten)
            foreach (var cell in Board.Grid.Rows[6][..3])
                cell.Piece!.Name = PieceNames.SweetName(2);

        // The board has no move, so it is shuffled. For that the snow has to go.
        Board.StartRoutine(HintFinder.Instance!.EnsureMove());
        Assert.True(Board.Shuffle.IsShuffling);
        while (Board.Shuffle.IsShuffling)
            Stage.Step();
        Stage.Run(1);
        Board.MoveSearch.Search();
        Assert.Equal(0, CellsUnderSnow());
        Assert.False(Board.IsGameOver);
        Assert.Equal(isAlmostBeaten, Board.IsWon);
        if (!isAlmostBeaten)
            Assert.True(Board.MoveSearch.HasMove && InputController.IsInputEnabled);
    }

    /// <param name="schedule">He would throw after each move, or after the first.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(1, 99)]
    public void Much_damage_in_one_move_stuns_him_for_that_move_and_the_next(params int[] schedule)
    {
        Open("boss-colours");
        Board.Set("attackSchedule", (int[])[.. schedule]);
        const int stunningDamage = 8;
        Board.Set("damageInMove", stunningDamage);
        Board.StartRoutine(Board.BossDamage.ReduceHealth(stunningDamage));
        InputController.Instance.DisableInput();
        Board.StartRoutine(Board.EndMove(countMove: true));
        Settle();
        Assert.Equal(0, CellsUnderSnow());

        // Moves that the player gets meanwhile change nothing.
        Board.MoveCredit.GiveMoves(3);
        EndMove();
        Assert.Equal(0, CellsUnderSnow());
        Assert.False(Board.BossStun.IsStunned);

        // Now he throws again.
        EndMove();
        Assert.NotEqual(0, CellsUnderSnow());
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.8f)]
    public void Beaten_between_two_moves_he_still_loses_the_level(float delay)
    {
        Open("boss-colours");
        // Other goals don't save him.
        Board.Goals.Open(Objective.Jelly);
        Board.StartRoutine(Board.BossDamage.ReduceHealth(100, delay, isHardHit: delay == 0));
        Stage.Run(delay + 1);
        Assert.True(Board.IsWon && Board.IsWinFinal);
        Assert.Empty(Board.Boss.HealthText);
    }

    [Fact]
    public void Found_bears_hurt_him_and_freed_worms_make_him_well()
    {
        Open("bears-and-worms");
        Board.Set("bossColours", "");
        Board.StartRoutine(Board.BossDamage.ReduceHealth(50));
        Assert.Equal("50 %", Board.Boss.HealthText);

        // A bear lies hidden in the third row.
        Board.Set("damageInMove", 0);
        HitTwice(Board.Grid.Rows[2][1..4]);
        Assert.Equal("42 %", Board.Boss.HealthText);
        Assert.Equal(1, Board.Counted(OrderId.HiddenObject));
        Assert.All(Board.Grid.Rows[2][1..4], cell => Assert.Null(cell.Tile.Get<HiddenObjectCell>()));

        // A worm lies in the fifth.
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        HitTwice(Board.Grid.Rows[4][2..5]);
        Assert.Equal("46 %", Board.Boss.HealthText);
        Assert.Equal(0, Board.Worms.WormsLeft);
        Assert.Equal(["wormDeath", "BossLaughSound"], heard.Where(clip => clip is "wormDeath" or "BossLaughSound"));

        // The next rocket hurts him as before.
        Board.StartRoutine(Board.BossRocket.Fire());
        Stage.Run(1);
        Settle();
        Stage.Run(0.1f);
        Assert.Equal("38 %", Board.Boss.HealthText);
        Assert.Equal("Hit_DZ1", BossAnimations.Instance!.CharacterAnimation!.AnimationName);
    }

    [Fact]
    public void A_late_hit_counts_while_the_player_sees_how_a_worm_has_healed_him()
    {
        Open("bears-and-worms");
        Board.StartRoutine(Board.BossDamage.ReduceHealth(50));
        Board.StartRoutine(Board.BossHealing.ShowGain());
        Stage.Run(0.1f);
        Board.StartRoutine(Board.BossDamage.ReduceHealth(10));
        Assert.Equal("40 %", Board.Boss.HealthText);

        Stage.Run(1);
        Board.StartRoutine(Board.BossDamage.ReduceHealth(10));
        Assert.Equal("30 %", Board.Boss.HealthText);
    }

    [Fact]
    public void After_a_worm_has_healed_him_the_board_takes_touches_at_once()
    {
        Open("bears-and-worms");
        Board.BossHealing.OnWormFreed();
        Board.Set("IsHealedInMove", true);
        InputController.Instance.DisableInput();
        Board.StartRoutine(Board.EndMove(countMove: true));
        while (Board.IsEndOfMoveRunning)
            Stage.Step();
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void His_snowball_hits_its_cell_though_the_window_is_turned()
    {
        Open("boss-colours");
        var target = At("0,6");
        var placeBefore = target.Tile.Position;
        Board.StartRoutine(Board.SnowballThrow.Throw(BossAnimations.Instance!, target, SnowballAttack.None));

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
}
