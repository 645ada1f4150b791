/*
 * Plays whole sample levels move by move and checks what creatures, bags, counters, machines and
 * jam do between moves. Open loads a level into the scene and Settle steps the stage until the
 * player could move again or the game has ended. EndMove plays an empty move through the board's
 * own BeginMove and EndMove. The helpers read the current board through a static instance, so Open
 * has to come before them.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class CreatureTests : BoardTest
{
    private static Board Board => Board.Instance!;

    /// <summary>
    /// Returns only when the level takes input or has ended, so that a test can begin its first
    /// move at once.
    /// </summary>
    private Board Open(string level)
    {
        LevelScene.Open(Path.Combine(Levels.SampleLevelTests.Folder, level + ".xml"), hasLesson: false);
        Stage.Step();
        Settle();
        return Board;
    }

    /// <summary>
    /// Returns without a step if the input is already open. The limit is 60 seconds of stage time,
    /// which turns a board that does not come to rest into a failed test instead of an endless
    /// loop.
    /// </summary>
    private void Settle()
    {
        for (
            var end = Stage.Time + 60;
            !InputController.IsInputEnabled && !Board.IsWinSettled && !Board.IsGameOver;
            Stage.Step()
        )
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    private void EndMove()
    {
        // Settle would return at once while the input is open, before the routine below has
        // played, so it is shut first.
        InputController.Instance.DisableInput();
        Board.BeginMove();
        Board.StartRoutine(Board.EndMove(countMove: true));
        Settle();
    }

    private static Cell At(int row, int column) => Board.Grid[row, column];

    /// <summary>
    /// The array is a snapshot of cells, not of pieces: it still names the old places after the
    /// pieces have moved on.
    /// </summary>
    private static Cell[] Of(int kind) => [.. Board.Grid.Where(cell => cell.Piece != null && cell.Piece.IsKind(kind))];

    /// <summary>
    /// The interval is the number of the move in which they jump. With 3, two moves leave the
    /// creatures where they are and the third moves all of them.
    /// </summary>
    [Theory]
    [InlineData("good-bugs", 2, 2)]
    [InlineData("bad-bugs", 3, 1)]
    [InlineData("spiders", 3, 1)]
    public void Creatures_jump_by_their_countdown_and_leave_something_behind(string level, int interval, int creatures)
    {
        var board = Open(level);
        BoardBuilder.SetField(board, "topSpidersLeft", "0");
        var before = Of(PieceKind.Creature);
        Assert.Equal(creatures, before.Length);
        for (var move = 1; move < interval; move++)
            EndMove();
        Assert.Equal(before, Of(PieceKind.Creature));
        EndMove();
        Assert.Equal(creatures, Of(PieceKind.Creature).Length);
        // No cell may hold a creature both before and after, so one that stayed, or took the place
        // of another, fails here.
        Assert.Empty(before.Intersect(Of(PieceKind.Creature)));
        Assert.All(before, cell => Assert.True(cell.Piece != null || cell.Code != CellCode.Plain));
    }

    [Theory]
    [InlineData("good-bugs", 2)]
    [InlineData("spiders", 3)]
    public void A_creature_lands_on_its_cell_also_when_the_window_is_turned_meanwhile(string level, int interval)
    {
        var board = Open(level);
        BoardBuilder.SetField(board, "topSpidersLeft", "0");
        for (var move = 1; move < interval; move++)
            EndMove();
        var before = Of(PieceKind.Creature);
        // EndMove of this class would wait until the jump is over, so the move is started by hand
        // and the stage stepped only until the first creature changes its cell.
        InputController.Instance.DisableInput();
        board.BeginMove();
        board.StartRoutine(board.EndMove(countMove: true));
        while (Of(PieceKind.Creature).SequenceEqual(before))
            Stage.Step();
        Stage.Run(0.9f);
        // The root moves while the creatures are on their way. Positions below are compared within
        // the board, so a flight that kept its old target in the window would end beside the tile.
        LevelController.Instance!.BoardRoot!.Position += new Vector3(1, -2, 0);
        Stage.Run(4);
        Assert.All(Of(PieceKind.Creature), cell =>
            Assert.True(
                Vector3.Distance(
                    cell.Tile.LocalPosition,
                    cell.Piece!.LocalPosition with
                    {
                        Z = cell.Tile.LocalPosition.Z,
                    }
                ) < 0.01f
            )
        );
    }

    [Fact]
    public void What_a_good_bug_leaves_grows_behind_it()
    {
        const int stripe = 74;
        var board = Open("good-bugs");
        // With a single choice the outcome does not depend on a draw.
        board.Set("goodBugSurprises", (Choice[])[new(stripe, 100)]);
        var left = Of(PieceKind.Creature)[0];
        board.StartRoutine(board.Creatures.JumpTo(left, board.Creatures.Targets()[0]));
        // Stops at the first step that has a piece there, since its scale is still 0 only at the
        // beginning.
        while (left.Piece == null)
            Stage.Step();
        Assert.Equal(PieceKind.StripeSide, left.Piece.Kind());
        Assert.Equal(Board.BoardLayer, left.Piece.Layer);
        Assert.Equal(0, left.Piece.LocalScale.X);
        Stage.Run(0.6f);
        Assert.Equal(1, left.Piece.LocalScale.X);
    }

    /// <summary>
    /// The first hit is forgotten after two moves, so the second one does not kill. Only one move
    /// lies between the second and the third, so these two add up.
    /// </summary>
    [Fact]
    public void Two_hits_kill_in_one_move_or_in_two_that_follow()
    {
        var board = Open("bad-bugs");
        // The same cell is hit three times, so the bug must not jump away in between.
        BoardBuilder.SetField(board, "badBugInterval", "0");
        var cell = Of(PieceKind.Creature)[0];
        board.Creatures.Hit(cell, cell.Piece!);
        EndMove();
        EndMove();
        board.Creatures.Hit(cell, cell.Piece!);
        Assert.Single(board.Creatures.CreaturesOnBoard);
        EndMove();
        board.Creatures.Hit(cell, cell.Piece!);
        Assert.Empty(board.Creatures.CreaturesOnBoard);
    }

    [Fact]
    public void A_jelly_monster_lights_its_saucer_and_leaves_with_the_next_move()
    {
        var board = Open("jelly-monsters");
        BoardBuilder.SetField(board, "comingFromAbove", "");
        var cell = Of(PieceKind.JellyMonster).First(place => place.Column == 5);
        var monster = cell.Piece!;
        // No match may get it on its way.
        monster.Name = PieceNames.SweetName(7);
        for (var move = 0; board.Grid.FindCell(monster)!.Row < 6; move++)
        {
            // Allows nine moves for the way down; a monster that gets stuck fails here instead of
            // looping on.
            Assert.InRange(move, 0, 8);
            EndMove();
        }

        Assert.True(At(6, 5).Tile.Require("robotSaucer/blueLight").ActiveSelf);
        Assert.False(board.IsGameOver);
        // In row 6 the monster only lights the saucer. It takes one more move to leave, and that
        // loses the level although moves are left.
        EndMove();
        Assert.True(board.IsGameOver && board.IsLostWithMovesLeft);
        Assert.Null(board.Grid.FindCell(monster));
    }

    [Fact]
    public void A_candy_bag_sinks_leaves_and_comes_back_as_it_was()
    {
        var board = Open("candy-bags");
        var cell = Of(PieceKind.CandyBag).First(place => place.Column == 5);
        var bag = cell.Piece!;
        // The count of 2 is the mark by which the bag is recognised when it comes back.
        bag.SetCount("health", 2);
        bag.Name = PieceNames.SweetName(7);
        for (var move = 0; board.CandyBags.CandyBagsOnBoard.Contains(bag); move++)
        {
            Assert.InRange(move, 0, 9);
            EndMove();
        }

        // It enters with the next refill.
        board.BeginMove();
        InputController.Instance.DisableInput();
        // Clearing all seven cells of the top row makes room for the refill that brings the bag.
        board.HitAndQueue([.. Enumerable.Range(0, 7).Select(column => At(0, column))]);
        board.StartRoutine(board.PowerEffects.EndPower());
        Settle();
        Assert.Contains(Of(PieceKind.CandyBag), place => place.Piece!.CountOf("health") == 2 && place.Row < 3);
    }

    [Fact]
    public void Counters_burst_at_zero_and_machines_warn_one_move_ahead()
    {
        var board = Open("counters");
        for (var move = 1; move <= 3; move++)
            EndMove();
        Assert.Equal(1, At(6, 6).Piece!.CountOf(Shown));
        EndMove();
        EndMove();
        Assert.Empty(Of(PieceKind.Counter));
        Assert.NotNull(At(6, 0).Tile.Find("megaBlastObject"));
        Assert.True(board.Stones.Left >= 4);
        // The second level gets a stage of its own. From here on the local board is still that of
        // the first level, so the last check reads the Board property instead.
        Stage.Dispose();

        Stage = new Stage(StageOptions.Test);
        Open("ice-cream-machines");
        EndMove();
        Assert.True(At(6, 0).Piece!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf);
        EndMove();
        // A cup may have been collected already, so those on the board and those counted are added
        // up.
        Assert.Equal(2, Of(PieceKind.IceCreamCup).Length + Board.Counted(OrderId.IceCream));
    }

    [Fact]
    public void Jam_spreads_by_one_cell_and_only_if_none_was_cleaned()
    {
        var board = Open("spread-jam");
        EndMove();
        Assert.Equal(3, board.SpreadJams.JamCells.Count);
        board.BeginMove();
        // The hit falls between the beginning and the end of the move, so it counts as cleaning in
        // this move. Three cells less one are two; if the jam had spread as well, there would be
        // three again.
        board.HitCell(board.SpreadJams.JamCells[0]);
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: true));
        Settle();
        Assert.Equal(2, board.SpreadJams.JamCells.Count);
    }
}
