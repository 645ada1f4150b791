using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class CreatureTests : StageTest
{
    private static GamePlay Board => GamePlay.instance!;

    private GamePlay Open(string level)
    {
        LevelScene.Open(Path.Combine(Levels.SampleLevelTests.Folder, level + ".xml"), hasLesson: false);
        Stage.Step();
        Settle();
        return Board;
    }

    private void Settle()
    {
        for (var end = Stage.Time + 60; !InputController.canInput && !Board.askedOnce && !Board.gameOver; Stage.Step())
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    private void EndMove()
    {
        InputController.instance.DisableInput();
        Board.setVarBeforeMove();
        Board.StartRoutine(Board.afterMove(countMove: true, affected: false));
        Settle();
    }

    private static BlockManager At(int row, int column) => Board.Grid[row, column];

    private static BlockManager[] Of(int kind) => [.. Board.Grid.Where(cell => cell._Candy != null && cell._Candy.IsKind(kind))];

    [Theory]
    [InlineData("good-bugs", 2, 2)]
    [InlineData("bad-bugs", 3, 1)]
    [InlineData("spiders", 3, 1)]
    public void Creatures_jump_by_their_countdown_and_leave_something_behind(string level, int interval, int creatures)
    {
        var board = Open(level);
        BoardBuilder.SetField(board, "topSpiderCounter", "0");
        var before = Of(ObjectKind.Bug);
        Assert.Equal(creatures, before.Length);
        for (var move = 1; move < interval; move++) EndMove();
        Assert.Equal(before, Of(ObjectKind.Bug));
        EndMove();
        Assert.Equal(creatures, Of(ObjectKind.Bug).Length);
        Assert.Empty(before.Intersect(Of(ObjectKind.Bug)));
        Assert.All(before, cell => Assert.True(cell._Candy != null || cell._BlockType != CellCode.Plain));
    }

    [Theory]
    [InlineData("good-bugs", 2)]
    [InlineData("spiders", 3)]
    public void A_creature_lands_on_its_cell_also_when_the_window_is_turned_meanwhile(string level, int interval)
    {
        var board = Open(level);
        BoardBuilder.SetField(board, "topSpiderCounter", "0");
        for (var move = 1; move < interval; move++) EndMove();
        var before = Of(ObjectKind.Bug);
        InputController.instance.DisableInput();
        board.setVarBeforeMove();
        board.StartRoutine(board.afterMove(countMove: true, affected: false));
        while (Of(ObjectKind.Bug).SequenceEqual(before)) Stage.Step();
        Stage.Run(0.9f);
        GameProcess.instance!.gameBoard!.Position += new Vector3(1, -2, 0);
        Stage.Run(4);
        Assert.All(Of(ObjectKind.Bug), cell => Assert.True(Vector3.Distance(cell._Block.LocalPosition, cell._Candy!.LocalPosition with { Z = cell._Block.LocalPosition.Z }) < 0.01f));
    }

    [Fact]
    public void What_a_good_bug_leaves_grows_behind_it()
    {
        const int stripe = 74;
        var board = Open("good-bugs");
        board.Set("posBugSurprise", (int[])[stripe]);
        board.Set("posBugSurpriseProb", (int[])[100]);
        var left = Of(ObjectKind.Bug)[0];
        board.StartRoutine(board.Creatures.SwipeBug(left, board.Creatures.Targets()[0]));
        while (left._Candy == null) Stage.Step();
        Assert.Equal((ObjectKind.StripeSide, GamePlay.BoardLayer, 0), (left._Candy.Kind(), left._Candy.Layer, left._Candy.LocalScale.X));
        Stage.Run(0.6f);
        Assert.Equal(1, left._Candy.LocalScale.X);
    }

    [Fact]
    public void Two_hits_kill_in_one_move_or_in_two_that_follow()
    {
        var board = Open("bad-bugs");
        BoardBuilder.SetField(board, "negBugInterval", "0");
        var cell = Of(ObjectKind.Bug)[0];
        board.Creatures.case18(cell, cell._Candy!);
        EndMove();
        EndMove();
        board.Creatures.case18(cell, cell._Candy!);
        Assert.Equal(0, board.Creatures.bugNegCounter);
        EndMove();
        board.Creatures.case18(cell, cell._Candy!);
        Assert.Equal((1, 0), (board.Creatures.bugNegCounter, board.Creatures.bugContainer.Count));
    }

    [Fact]
    public void A_jelly_monster_lights_its_saucer_and_leaves_with_the_next_move()
    {
        var board = Open("jelly-monsters");
        BoardBuilder.SetField(board, "topMovingObjId", "");
        var cell = Of(ObjectKind.JellyMonster).First(place => place._ColumnID == 5);
        var monster = cell._Candy!;
        // No match may get it on its way.
        monster.Name = BoardObject.CandyName(7);
        for (var move = 0; board.Grid.returnBlockForCandy(monster)!._RowID < 6; move++)
        {
            Assert.InRange(move, 0, 8);
            EndMove();
        }

        Assert.True(At(6, 5)._Block.Require("robotSaucer/blueLight").ActiveSelf);
        Assert.False(board.gameOver);
        EndMove();
        Assert.True(board.gameOver && board.noMatchCase);
        Assert.Null(board.Grid.returnBlockForCandy(monster));
    }

    [Fact]
    public void A_candy_bag_sinks_leaves_and_comes_back_as_it_was()
    {
        var board = Open("candy-bags");
        var cell = Of(ObjectKind.CandyBag).First(place => place._ColumnID == 5);
        var bag = cell._Candy!;
        bag.SetCount("health", 2);
        bag.Name = BoardObject.CandyName(7);
        for (var move = 0; board.CandyBags.CandybagContainer.Contains(bag); move++)
        {
            Assert.InRange(move, 0, 9);
            EndMove();
        }

        // It enters with the next refill.
        board.setVarBeforeMove();
        InputController.instance.DisableInput();
        board.addToMatchedBlock([.. Enumerable.Range(0, 7).Select(column => At(0, column))]);
        board.StartRoutine(board.PowerEffects.EndPower());
        Settle();
        Assert.Contains(Of(ObjectKind.CandyBag), place => place._Candy!.CountOf("health") == 2 && place._RowID < 3);
    }

    [Fact]
    public void Counters_burst_at_zero_and_machines_warn_one_move_ahead()
    {
        var board = Open("counters");
        for (var move = 1; move <= 3; move++) EndMove();
        Assert.Equal(1, At(6, 6)._Candy!.CountOf("main"));
        EndMove();
        EndMove();
        Assert.Empty(Of(ObjectKind.Counter));
        Assert.NotNull(At(6, 0)._Block.Find("megaBlastObject"));
        Assert.True(board.Stones.Left >= 4);
        Stage.Dispose();

        Stage = new Stage(StageOptions.Test);
        Open("ice-cream-machines");
        EndMove();
        Assert.True(At(6, 0)._Candy!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf);
        EndMove();
        Assert.Equal(2, Of(ObjectKind.IceCreamCup).Length + Board.IceCreamMachines.icecreamCounter);
    }

    [Fact]
    public void Jam_spreads_by_one_cell_and_only_if_none_was_cleaned()
    {
        var board = Open("spread-jam");
        EndMove();
        Assert.Equal(3, board.SpreadJams.InfectedBlocks.Count);
        board.setVarBeforeMove();
        board.DowngradeBlockEnergy(board.SpreadJams.InfectedBlocks[0]);
        InputController.instance.DisableInput();
        board.StartRoutine(board.afterMove(countMove: true, affected: false));
        Settle();
        Assert.Equal(2, board.SpreadJams.InfectedBlocks.Count);
    }
}
