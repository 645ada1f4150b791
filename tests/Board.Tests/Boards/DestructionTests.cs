using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class DestructionTests : BoardTest
{
    /// <summary>What a hit on its own cell does to an object: its points, and whether it leaves its cell.</summary>
    [Theory]
    [InlineData("1", 15, true)]
    [InlineData("1:ExtraTime", 0, true)]
    [InlineData("1:Licorice", 500, true)]
    [InlineData("1:Rock", 0, false)]
    [InlineData("1:GiftBox", 0, false)]
    [InlineData("1:CollectorJar", 0, false)]
    [InlineData("1:Key", 500, true)]
    [InlineData("1:Ingredient", 2000, true)]
    [InlineData("1:Pretzel", 250, true)]
    [InlineData("1:WobbleToy", 1500, true)]
    [InlineData("1:Painter", 0, false)]
    [InlineData("1:Flower", 0, true)]
    [InlineData("1:IceCreamCup", 0, true)]
    [InlineData("1:Counter", 2500, true)]
    [InlineData("1:Butterfly", 0, false)]
    [InlineData("1:Ghost", 0, true)]
    [InlineData("1:Doughnut", 0, true)]
    [InlineData("1:RocketSquare", 100, false)]
    [InlineData("1:Pineapple", 0, true)]
    public void Every_kind_has_its_own_end(string word, int points, bool leaves)
    {
        var board = Build($"{word} 2\n3 4");
        Clear("0,0");
        // A counter takes its time to burst.
        Stage.Run(0.9f);
        Assert.Equal(points, board.Score.Points);
        Assert.Equal(leaves, At("0,0").Piece == null);
        Assert.Equal(leaves ? CellCode.VacantPlain : CellCode.Plain, At("0,0").Code);
    }

    [Fact]
    public void Cells_are_cleared_once_and_in_order_and_their_columns_fall()
    {
        var board = Build("1 2 3\n4 1 2\ncodes\nStrongJelly Jelly .\n. . .");
        List<string> order = [];
        void Note(Cell cell, SceneObject candy) => order.Add(cell.ToString());
        Cell.Emptied += Note;
        Clear("0,2", "0,0", "1,0", "0,0", "0,2");
        Cell.Emptied -= Note;
        Assert.Equal(["0,2", "0,0", "1,0"], order);
        Assert.Equal([2, 0], board.Unsettled.FallingColumns);
        Assert.Equal(45, board.Score.Points);
        Assert.Equal([CellCode.VacantStrongJelly, CellCode.Jelly], [At("0,0").Code, At("0,1").Code]);
        Assert.Empty(board.Unsettled.CellsToClear);
    }

    [Fact]
    public void A_step_waits_for_the_one_before_even_when_that_was_stopped()
    {
        var board = Build("1 2\n3 4");
        foreach (var place in (string[])["0,0", "0,1"])
            board.Unsettled.AddToClear(At(place));
        board.StartRoutine(board.ClearQueuedCells(isOneByOne: true));
        Stage.Run(0.1f);
        Assert.True(At("0,0").Piece != null);
        board.StopAllRoutines();
        Clear("1,0");
        Assert.True(At("1,0").Piece == null);
        Assert.True(At("0,1").Piece != null);
    }

    [Fact]
    public void Ordered_candies_give_no_points_and_leave_a_little_later_until_the_level_is_won()
    {
        var board = Build("3 2\n3 4\norders Sweet3=10");
        board.Unsettled.AddToClear(At("0,0"));
        board.StartRoutine(board.ClearQueuedCells());
        Stage.Run(0.05f);
        Assert.True(At("0,0").Piece != null);
        Stage.Run(0.1f);
        Assert.True(At("0,0").Piece == null);
        Assert.Equal(0, board.Score.Points);

        board.Outcome.Win();
        Clear("1,0");
        Assert.Equal(15, board.Score.Points);
    }

    [Fact]
    public void A_licorice_of_two_layers_needs_two_steps_and_a_match_beside_it_counts()
    {
        var board = Build("1:Licorice 2\n3 4\ntext 0,0 layer 2");
        board.HitCell(At("0,1"), hitsNeighbours: true, fromMatch: true);
        board.StepHits.ForgetCells();
        board.HitCell(At("1,0"), hitsNeighbours: true, fromMatch: true);
        Assert.Equal(250, board.Score.Points);
        Assert.Equal(1, At("0,0").Piece!.CountOf("layer"));

        NextStep();
        board.HitCell(At("0,1"), hitsNeighbours: true, fromMatch: true);
        Assert.Equal(750, board.Score.Points);
        Assert.Equal(1, board.Counted(OrderId.Licorice));
        Assert.True(At("0,0").Piece == null);
    }

    [Fact]
    public void A_gift_box_opens_with_its_last_hit()
    {
        var board = Build("1:GiftBox:2 2\n3 4");
        Clear("0,0");
        Assert.Empty(board.GiftBoxes.GiftBoxesToOpen);
        NextStep();
        Clear("0,0");
        Assert.Equal(At("0,0").Piece, Assert.Single(board.GiftBoxes.GiftBoxesToOpen));
    }

    [Fact]
    public void A_key_opens_the_lock_of_its_colour_that_needs_the_fewest()
    {
        var board = Build(
            "1:Key 1:Lock 2:Lock 1:Lock\n3 4 1 2\ntext 0,1 hide 2\ntext 0,2 hide 1\ntext 0,3 hide 1\ntext 0,3 main 1"
        );
        board.Unsettled.AddToClear(At("0,0"));
        board.StartRoutine(board.ClearQueuedCells());
        Stage.Run(0.1f);
        Assert.Equal([2, 1, 0], board.KeysAndLocks.LocksOnBoard.Select(piece => piece.CountOf("hide")!.Value));
        Assert.True(board.KeysAndLocks.AreReady);
        // It opens once its key is there.
        board.StartRoutine(board.KeysAndLocks.OpenLocks());
        Stage.Run(0.3f);
        Assert.Equal(0, board.Counted(OrderId.Lock));
        Assert.Equal(1, At("0,3").Piece!.CountOf("main"));
        Stage.Run(1);
        Assert.Equal(1, board.Counted(OrderId.Lock));
    }

    [Theory]
    [InlineData("moves 10", false, 15, -1)]
    [InlineData("moves 10", true, 10, -1)]
    [InlineData("seconds 20", false, -1, 34)]
    public void Extra_moves_fly_to_their_text_and_count(string limit, bool isLost, int moves, int seconds)
    {
        var board = Build($"1:ExtraMoves 2\n3 4\n{limit}\ntext 0,0 counter +5");
        if (isLost)
            board.Outcome.Lose();
        Clear("0,0");
        Stage.Run(1);
        Assert.Equal(moves, LevelScreen.Instance!.MovesLeft);
        Assert.Equal(seconds, board.LevelClock.SecondsLeft);
        Assert.Equal(moves, isLost ? moves : LevelScreen.Instance.TotalMoves);
    }

    [Fact]
    public void A_special_in_a_good_area_gives_more()
    {
        var board = Build("1:StripeUp 2\n3 4");
        foreach (var _ in (int[])[1, 2])
            board.PositiveAreas.Add([At("0,0")]);
        board.StartRoutine(board.HitPiece(At("0,0")));
        Assert.True(board.Score.Points >= 300 + 150);
    }

    // ---- The way back to the spares ----

    [Fact]
    public void Cleared_objects_come_back_plain_and_only_once()
    {
        var board = Build("1 2\n3 4");
        var piece = At("0,0").Piece!;
        piece.Name = "Candy_1,Licorice";
        piece.SetKind(PieceKind.Licorice);
        _ = new SceneObject("ColorShell", piece);
        At("0,0").Piece = null;

        board.StartRoutine(board.SpareSweets.RecyclePiece(piece, true));
        Assert.Equal("Candy_1", piece.Name);
        Assert.Equal("0", piece.Tag);
        Stage.Run(0.1f);
        board.StartRoutine(board.SpareSweets.RecyclePiece(piece, false));
        Assert.DoesNotContain(piece, board.SpareSweets.All);
        Stage.Run(0.2f);
        board.StartRoutine(board.SpareSweets.RecyclePiece(piece, false));
        Stage.Run(0.5f);

        Assert.Single(board.SpareSweets.All, spare => spare == piece);
        Assert.False(piece.ActiveSelf);
        Assert.Empty(piece.Children);
        Assert.Equal(Vector3.One, piece.LocalScale);
        Assert.Equal("Candy_1", piece.Require<BoardSprite>().Sprite);
    }

    [Fact]
    public void Nothing_moves_a_spare_any_more()
    {
        var board = Build("1 2\n3 4");
        var piece = At("0,0").Piece!;
        At("0,0").Piece = null;
        Tween.MoveTo(piece, new Vector3(1, 1, 0), 5);
        board.StartRoutine(board.SpareSweets.RecyclePiece(piece, false));
        Assert.False(Tween.IsRunning(piece));
        piece.DoMove(new Vector3(2, 2, 0), 5);
        piece.Require<BoardSprite>().DoFade(0, 5);
        Stage.Run(0.3f);
        Assert.False(Tween.IsRunning(piece));
        Assert.Equal(CellMaker.SparePosition, piece.Position);
        Assert.Equal(Color.White, piece.Require<BoardSprite>().Color);
    }

    private void Clear(params string[] places)
    {
        var board = Board.Instance!;
        foreach (var place in places)
            board.Unsettled.AddToClear(At(place));
        board.StartRoutine(board.ClearQueuedCells());
        Stage.Run(0.6f);
    }

    private static void NextStep()
    {
        Board.Instance!.StepHits.ForgetCells();
        Board.Instance.Set("hitPieces", "");
    }
}
